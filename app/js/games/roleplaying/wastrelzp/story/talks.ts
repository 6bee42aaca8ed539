import { vozn } from './talks/vozn.ts';

export const TALKS: string = [vozn].join('\n');
