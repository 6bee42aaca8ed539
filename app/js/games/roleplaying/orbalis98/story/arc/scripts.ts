import { setQuest } from '../../rules/story.ts';
import type { StoryScript } from '../format.ts';

export const scripts: Readonly<Record<string, StoryScript>> = {
  got_signature(game) {
    setQuest(game, 'signature', 30);
    if (game.flags.signature_paid) return;
    game.flags.signature_paid = true;
    game.gainXp(400);
  },
  got_racer_photo(game) {
    setQuest(game, 'photo', 10);
  },
};
