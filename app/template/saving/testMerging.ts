interface Line {
  text: string;
  /** the documents that contain the node */
  names: string[];
}

/** Matches where a node begins, apart from key frames and the markup of texts. */
const start = /(?=<(?!KeyFrame|font|p |TEXT_FORMAT|format|sticker)\w)/;

/** Adds the nodes of another document. As many as possible share the lines of equal nodes; the order never changes. */
function addDocument(lines: Line[], name: string, nodes: string[]): Line[] {
  // How many nodes can share a line if merging begins at these two positions: the longest common subsequence.
  const counts = Array.from({ length: lines.length + 1 }, () => new Uint16Array(nodes.length + 1));
  const countFrom = (line: number, node: number) => counts[line]?.[node] ?? 0;
  for (let line = lines.length - 1; line >= 0; line--) {
    const row = counts[line] as Uint16Array;
    for (let node = nodes.length - 1; node >= 0; node--)
      row[node] =
        lines[line]?.text === nodes[node]
          ? countFrom(line + 1, node + 1) + 1
          : Math.max(countFrom(line + 1, node), countFrom(line, node + 1));
  }

  const merged: Line[] = [];
  let at = 0;
  for (const [node, text] of nodes.entries()) {
    let line = lines[at];
    while (line && line.text !== text && countFrom(at + 1, node) >= countFrom(at, node + 1)) {
      merged.push(line);
      line = lines[++at];
    }
    if (line?.text === text) at++;
    merged.push({ text, names: line?.text === text ? [...line.names, name] : [name] });
  }
  return [...merged, ...lines.slice(at)];
}

/**
 * Merges documents into one with a node on each line. If some documents lack a node, its line begins with the names of the
 * others, or with "not" and the only one that lacks it.
 */
export function mergeDocuments(documents: Record<string, string>): string {
  let lines: Line[] = [];
  for (const [name, document] of Object.entries(documents)) {
    const nodes = document.replaceAll('\r', '\\r').replaceAll('\n', '\\n').split(start);
    lines = addDocument(lines, name, nodes);
  }
  const prefixed = lines.map(({ text, names }) => {
    const missing = Object.keys(documents).filter((name) => !names.includes(name));
    if (missing.length === 0) return text;
    return `${missing.length === 1 && names.length > 1 ? `not ${missing[0]}` : names.join(' ')}: ${text}`;
  });
  return `${prefixed.join('\n')}\n`;
}
