import { rootPath } from '../../../base/model/folders';
import { contentsRootOf, QKN_MODEL } from '../../../base/model/playerTypes';

/** Designs once lay directly in the app's folder; their paths now lead to that of the model type they were for. */
export function setDefaultPath(path: string): string {
  const isPresent = ['QKN', 'JVX', 'ORVIX'].some((folder) => path.includes(`${rootPath}/${folder}`));
  return isPresent ? path : path.replace(rootPath, () => contentsRootOf(QKN_MODEL));
}
