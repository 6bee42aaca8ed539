/*
 * Turns plain story lines into HTML strings that `markUp` in scenes.ts joins into a scene's text.
 * Words and speaker names are escaped here, so callers must pass them raw or entities would show.
 */
import { escape } from '#lib/escape.ts';
import { inLanguage } from '#shell/texts.ts';
import type { Flags } from './flags.ts';

/** A walker has a name only after somebody who may has read it out to him. */
export const heroName = ({ metDoctor }: Pick<Flags, 'metDoctor'>): string =>
  inLanguage(metDoctor ? ['Коршун', 'Kite'] : ['Пепельный', 'Ashen']);

const each = (lines: readonly string[], className: string) =>
  lines.map((line) => `<p class="${className}">${escape(line)}</p>`).join('');

export const paragraphs = (lines: readonly string[]): string => lines.map((line) => `<p>${escape(line)}</p>`).join('');

/**
 * The first line shares a paragraph with the name; `['a', 'b']` puts `b` in its own `bln-cont`
 * paragraph. An empty list leaves the name alone.
 */
export function say(who: string, [first = '', ...later]: readonly string[]): string {
  const name = `<span class="bln-who">${escape(who)}:</span>`;
  return `<p class="bln-say">${name} ${escape(first)}</p>${each(later, 'bln-cont')}`;
}

export const note = (lines: readonly string[]): string => `<div class="bln-note">${paragraphs(lines)}</div>`;
export const voice = (line: string): string => each([line], 'bln-voice');
export const alarm = (line: string): string => each([line], 'bln-alarm');
