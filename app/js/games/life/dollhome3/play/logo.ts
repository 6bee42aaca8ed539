/*
 * Holds the gem as SVG markup, for use through innerHTML, and builds a new title heading at each
 * call of logo.
 */
import { make } from '#lib/make.ts';

export const gem =
  '<svg class="dhm3-gem" viewBox="0 0 60 90"><path d="M30 2 56 45 30 88 4 45z" fill="#5ad83a"/><path d="M30 2 4 45h18z" fill="#b8ff9a"/><path d="M30 2 22 45h16z" fill="#8af06a"/><path d="M30 2 56 45H38z" fill="#4ac02e"/><path d="M30 88 4 45h18z" fill="#6ad84a"/><path d="M30 88 56 45H38z" fill="#2a8a1c"/></svg>';

export const logo = (): HTMLElement => make('h1', 'dhm3-logo', 'Dollhome', make('sup', '', '3'));
