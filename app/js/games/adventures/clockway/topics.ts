// How conversations are written: most of what can be asked is asked once.
import type { DialogOption } from '../kit/records.ts';
import { bye } from '../kit/stage/deeds.ts';
import type { Game } from '../kit/stage/game.ts';
import { answer } from './speech.ts';

export const leave = (text: string): DialogOption => ({ ...bye, text });

/** Something to ask once; `after` names the question that brings it up. */
export const topics =
  (who: string) =>
  (id: string, text: string, said: string, more: Partial<DialogOption> & { after?: string } = {}): DialogOption => {
    const { after, when, ...rest } = more;
    return {
      id,
      text,
      once: true,
      run: answer(who, said),
      when: (g: Game, dialog) => (!after || g.used[`${who}.${after}`]) && (!when || when(g, dialog)),
      ...rest,
    };
  };
