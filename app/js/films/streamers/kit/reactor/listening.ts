import type { EffectCue, FilmSound } from '#kits/films/soundtrack.ts';
import { cast } from './regulars.ts';
import type { ReactionScript } from './stage.ts';

/** He wears a headset, so one hears only him, his chair, and what happens in his room. */
export const soundOf = ({ reaction }: ReactionScript, effects: readonly EffectCue[] = []): FilmSound => ({
  duration: reaction.DURATION,
  cast,
  speech: reaction.speech,
  beds: [['fan', 0, reaction.DURATION, 0.35]],
  effects,
  room: 0.7,
});
