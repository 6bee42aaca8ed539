import type { Place } from './format.ts';

/** What the journal keeps of people and beasts. */
export const CODEX: Readonly<Record<string, readonly [name: string, text: string]>> = {};
export const WORLD: Readonly<Record<string, Place>> = {};
export const ENCOUNTERS: readonly { id: string; area: string; spot: string; req?: string }[] = [];
