/*
 * Hands makeLand to answerWith, with null as the question and a Land as the answer.
 */
import { answerWith } from '#lib/aside.ts';
import { type Land, makeLand } from './making.ts';

answerWith<null, Land>(makeLand);
