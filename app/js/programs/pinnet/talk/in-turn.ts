import type { PinnetTalk } from '../companions/talk.ts';

/** The next of several lines. Where it was is remembered over start-ups, so that none comes again before the others. */
export function nextLine<Line>(talk: PinnetTalk, key: string, lines: readonly Line[]): Line {
  const told = talk.state.seen[key] ?? 0;
  talk.markSeen(key);
  return lines[told % lines.length] as Line;
}

/** The text of a node that is often heard. */
export const inTurn =
  (key: string, ...lines: readonly string[]) =>
  (talk: PinnetTalk): string =>
    nextLine(talk, `line:${key}`, lines);
