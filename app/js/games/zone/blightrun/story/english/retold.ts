/** Pictures, sounds, ends and checkpoints have no words. */
const isWordless = (row: string): boolean => row === '+' || /^[%&#] /.test(row);

const rowsOf = (scene: string): string[] =>
  scene
    .split('\n')
    .map((row) => row.trim())
    .filter(Boolean);

/** Scenes by their id, with the rows of each. */
const scenesOf = (chapter: string): [id: string, rows: string[]][] =>
  chapter
    .split(/^:: /m)
    .slice(1)
    .map(rowsOf)
    .map(([id = '', ...rows]) => [id, rows]);

/** The sign, the condition and the target of a row stay; its words are replaced. */
function reword(row: string, words: string): string {
  const text = words.replace(/^[=*<] /, '');
  if (row.startsWith('= ')) return `= ${text} | ${row.split(' | ').at(-1)}`;
  if (row.startsWith('< ')) return `${row.split(' | ')[0]} | ${text}`;
  const [, sign = '', condition = '', , target = ''] = /^(\* )?(\{[^}]+\} )?(.*?)( -> .*)?$/.exec(row) ?? [];
  return sign + condition + text + target;
}

/** A chapter in other words, row for row: when something is told, and where it leads, stands in the original alone. */
export function retold(chapter: string, words: string): string {
  const others = new Map(scenesOf(words));
  return scenesOf(chapter)
    .map(([id, rows]) => {
      const own = others.get(id) ?? [];
      const spoken = rows.filter((row) => !isWordless(row));
      if (own.length !== spoken.length) throw new Error(`The scene ${id} has ${spoken.length} rows, not ${own.length}`);
      let at = 0;
      return [`:: ${id}`, ...rows.map((row) => (isWordless(row) ? row : reword(row, own[at++]!)))].join('\n');
    })
    .join('\n');
}
