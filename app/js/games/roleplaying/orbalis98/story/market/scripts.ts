import { setQuest } from '../../rules/story.ts';
import type { StoryScript } from '../format.ts';

export const scripts: Readonly<Record<string, StoryScript>> = {
  got_stamp(game) {
    game.flags.stamp_got = true;
    setQuest(game, 'stamp', 30);
    if (!game.flags.stamp_paid) {
      game.flags.stamp_paid = true;
      game.gainXp(400);
    }
  },
};
