/*
 * Hands makeSteps to answerWith as the handler, so that map making is started by an order of
 * MakeOptions.
 */
import { answerWith } from '#lib/aside.ts';
import { type MakeOptions, makeSteps } from './make.ts';

answerWith((order: MakeOptions) => makeSteps(order));
