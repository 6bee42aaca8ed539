/*
 * Narrows the shared talk helper to the `later` and `act` fields.
 */
import { topic as talkTopic } from '#lib/talk.ts';
import type { Topic } from './types.ts';

export const topic = talkTopic<Pick<Topic, 'later' | 'act'>>;
