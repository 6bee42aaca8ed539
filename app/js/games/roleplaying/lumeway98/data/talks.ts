/*
 * Joins six texts of talk into one string, with a line break between neighbours so that none runs
 * into the next.
 */
import { crewTalks } from './talks/crew.ts';
import { expressTalks } from './talks/express.ts';
import { heartTalks } from './talks/hearts.ts';
import { stationTalks } from './talks/station.ts';
import { terminusTalks } from './talks/terminus.ts';
import { whitmarrowTalks } from './talks/whitmarrow.ts';

export const talkTexts = [expressTalks, stationTalks, whitmarrowTalks, terminusTalks, heartTalks, crewTalks].join('\n');
