/*
 * Joins seven talk texts into one string, a newline between neighbours, in the order of the array
 * below.
 */
import { coop } from './talks/coop.ts';
import { folk } from './talks/folk.ts';
import { komend } from './talks/komend.ts';
import { plan } from './talks/plan.ts';
import { sich } from './talks/sich.ts';
import { town } from './talks/town.ts';
import { vozn } from './talks/vozn.ts';

export const TALKS: string = [vozn, komend, sich, coop, plan, town, folk].join('\n');
