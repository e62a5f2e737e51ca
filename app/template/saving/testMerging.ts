/** Matches where a node begins, apart from key frames and the markup of texts. */
const start = /(?=<(?!KeyFrame|font|p |TEXT_FORMAT|format|sticker)\w)/;

/**
 * Merges documents into one with a node on each line. A node that isn't in all of them begins with the names of those that
 * have it, or with "not" and the only one that doesn't. For tests.
 */
export function merged(documents: [name: string, document: string][]): string {
  let nodes: { text: string; names: string[] }[] = [];
  for (const [name, document] of documents) {
    const texts = document.replaceAll('\r', '\\r').replaceAll('\n', '\\n').split(start);
    // The length of the longest common subsequence from each pair of positions on.
    const lengths = Array.from({ length: nodes.length + 1 }, () => new Uint16Array(texts.length + 1));
    const common = (at: number, own: number) => lengths[at]?.[own] ?? 0;
    for (let at = nodes.length - 1; at >= 0; at--)
      for (let own = texts.length - 1; own >= 0; own--) {
        const isSame = nodes[at]?.text === texts[own];
        const skipping = Math.max(common(at + 1, own), common(at, own + 1));
        lengths[at]?.fill(isSame ? common(at + 1, own + 1) + 1 : skipping, own, own + 1);
      }

    const all: typeof nodes = [];
    let at = 0;
    for (const [own, text] of texts.entries()) {
      let node = nodes[at];
      while (node && node.text !== text && common(at + 1, own) >= common(at, own + 1)) {
        all.push(node);
        node = nodes[++at];
      }
      const others = node?.text === text ? node.names : [];
      all.push({ text, names: [...others, name] });
      if (others.length > 0) at++;
    }
    nodes = [...all, ...nodes.slice(at)];
  }
  const lines = nodes.map(({ text, names }) => {
    const missing = documents.map(([name]) => name).filter((name) => !names.includes(name));
    if (missing.length === 0) return text;
    const isException = missing.length === 1 && names.length > 1;
    return `${isException ? `not ${missing[0]}` : names.join(' ')}: ${text}`;
  });
  return `${lines.join('\n')}\n`;
}
