/** Where a conversation begins: at the first of these whose conditions hold. */
export interface Start {
  conds: readonly string[];
  acts: readonly string[];
  node: string;
}

export interface Page<Reply> {
  who: string;
  text: string;
  acts: readonly string[];
  /** The page that follows by itself. */
  cont?: string;
  replies: readonly Reply[];
}

export interface Talk<Reply> {
  starts: readonly Start[];
  nodes: Readonly<Record<string, Page<Reply>>>;
}

/** Conditions stand between commas, deeds between semicolons. */
export const list = (text = '', separator = /,/): string[] =>
  text
    .split(separator)
    .map((word) => word.trim())
    .filter(Boolean);

interface Draft<Reply> extends Page<Reply> {
  acts: string[];
  replies: Reply[];
}

/**
 * Reads conversations, as the README tells; a line that is none is an error that names its place. `readReply` gets what
 * stands behind the `*` of an answer, and returns nothing when that is none.
 */
export function readTalks<Reply>(
  text: string,
  readReply: (words: string) => Reply | undefined,
): Record<string, Talk<Reply>> {
  const talks: Record<string, Talk<Reply>> = {};
  let starts: Start[] = [];
  let nodes: Record<string, Draft<Reply>> = {};
  let node: Draft<Reply> | undefined;
  let place = '';
  for (const line of text.split('\n').map((one) => one.trim())) {
    if (!line) continue;
    const fail = () => new Error(`talk ${place}: ${line}`);
    if (line.startsWith('=== ')) {
      place = line.slice(4).trim();
      starts = [];
      nodes = {};
      node = undefined;
      if (talks[place]) throw fail();
      talks[place] = { starts, nodes };
    } else if (line.startsWith('? ') || line.startsWith('-> ')) {
      const [, conds, acts, target] = /^(?:\? (.*?) ?)?(?:\{(.*)\} )?-> (\w+)$/.exec(line) ?? [];
      if (!target) throw fail();
      starts.push({ conds: list(conds), acts: list(acts, /;/), node: target });
    } else if (line.startsWith('# ')) {
      const [id = '', who = 'self'] = line.slice(2).trim().split(/\s+/);
      if (nodes[id]) throw fail();
      node = nodes[id] = { who, text: '', acts: [], replies: [] };
    } else if (!node) throw fail();
    else if (line.startsWith('! ')) node.acts.push(...list(line.slice(2), /;/));
    else if (line.startsWith('> ')) node.cont = line.slice(2).trim();
    else if (line.startsWith('@')) {
      // Somebody else goes on: a page of its own.
      const [, who = '', words = ''] = /^@(\w+) (.*)$/.exec(line) ?? [];
      if (!who) throw fail();
      if (!node.text) {
        Object.assign(node, { who, text: words });
        continue;
      }
      const id = `${Object.keys(nodes).length}_${who}`;
      node.cont = id;
      node = nodes[id] = { who, text: words, acts: [], replies: [] };
    } else if (line.startsWith('* ')) {
      const reply = readReply(line.slice(2));
      if (!reply) throw fail();
      node.replies.push(reply);
    } else node.text += `${node.text ? '\n' : ''}${line}`;
  }
  return talks;
}
