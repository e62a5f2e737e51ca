/** What these readers use of a node of an LFD document. */
export interface LfdNode {
  textContent: string | null;
  innerHTML: string;
  getElementsByTagName(name: string): Iterable<LfdNode>;
}

/** A CDATA section, as a document that was read as a web page shows it: a comment. */
function commentedCdata(markup: string): string | undefined {
  return /<!--\[CDATA\[(.*)\]\]-->/.exec(markup)?.[1];
}

/** The value of property nodes: the texts of their key frames in document order. */
export function getCdataKeyFrameValue(nodes: Iterable<LfdNode>): string {
  const keyFrames = [...nodes].flatMap((node) => [...node.getElementsByTagName('KeyFrame')]);
  return (
    commentedCdata(keyFrames[0]?.innerHTML ?? '') ??
    keyFrames.map((keyFrame) => keyFrame.textContent).join('')
  );
}

/** What a node holds, as markup; of a text, what its CDATA section holds. */
export function getCdataValue(value: LfdNode | string): string {
  return typeof value === 'string' ? (commentedCdata(value) ?? value) : value.innerHTML;
}
