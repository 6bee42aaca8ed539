import type { StoryModule } from '../format.ts';
import { areas } from './areas.ts';
import { people } from './people.ts';
import { quests } from './quests.ts';
import { talks } from './talks.ts';
import { seaTalks } from './talks-of-the-sea.ts';

export const orbit: readonly StoryModule[] = [{ areas, people, quests, talks }, { talks: seaTalks }];
