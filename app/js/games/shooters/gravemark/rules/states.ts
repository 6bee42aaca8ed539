import type { State, StateTable } from './records.ts';

/**
 * Reads a table of states. A label holds its steps, parted by semicolons: one or more frame letters, how many tics each
 * stays, an action if there is one; a star after a letter makes it shine. `> label` at the end goes on there; without
 * it the thing is gone after the last step.
 */
export function states(table: Readonly<Record<string, string>>): StateTable {
  return Object.fromEntries(Object.entries(table).map(([label, text]) => [label, readLabel(label, text)]));
}

function readLabel(label: string, text: string): State[] {
  const steps = text.split(';').map((step) => step.trim());
  const last = steps.at(-1)!;
  const onward = last.startsWith('>') ? last.slice(1).trim() : undefined;
  if (onward) steps.pop();
  const list: State[] = [];
  for (const step of steps) {
    const [frames = '', tics, action] = step.split(/\s+/);
    for (const [, frame = '', star] of frames.matchAll(/([A-Z[\]\\])(\*?)/g)) {
      list.push({ label, index: list.length, frame, bright: star === '*', tics: Number(tics), action });
    }
  }
  list.forEach((state, index) => {
    if (index + 1 < list.length) state.next = { label, index: index + 1 };
    else if (onward) state.next = { label: onward, index: 0 };
  });
  return list;
}
