import type { StoryScript } from '../format.ts';

export const scripts: Readonly<Record<string, StoryScript>> = {
  got_signature(game) {
    game.setQuest('signature', 30);
    if (game.flags.signature_paid) return;
    game.flags.signature_paid = true;
    game.gainXp(400);
  },
  got_racer_photo(game) {
    game.setQuest('photo', 10);
  },
};
