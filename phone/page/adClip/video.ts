import { ALL_FORMATS, Input, UrlSource } from 'mediabunny';
import { fileAddress } from '../../../base/model/paths';
import type { Source } from './sources';

/** Opens a video of the gallery; it ends with `dispose`. A phone that doesn't answer isn't asked again. */
export function openVideo({ path }: Source): Input {
  const address = new URL(fileAddress(path), location.origin);
  return new Input({
    formats: ALL_FORMATS,
    source: new UrlSource(address, { getRetryDelay: () => null }),
  });
}
