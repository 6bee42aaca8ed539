import type { SuiteEvent } from '../hooks.ts';

/** A pressed key as the tables of shortcuts write it: `Ctrl Shift A`. */
export const keyName = ({ key = '', ctrl, shift, alt }: SuiteEvent): string =>
  `${ctrl ? 'Ctrl ' : ''}${shift ? 'Shift ' : ''}${alt ? 'Alt ' : ''}${key}`;
