/*
 * Hands makeTown to answerWith, taking null and giving back Made.
 */
import { answerWith } from '#lib/aside.ts';
import { type Made, makeTown } from './making.ts';

answerWith<null, Made>(makeTown);
