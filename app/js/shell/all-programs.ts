import type { ProgramModule } from './load-programs.ts';

/** The small object of every program, in one piece: as many files of their own they would take three times as long. */
export const programs = import.meta.glob<ProgramModule>('../{programs/*,sites/*,games/*/*}/app.ts', { eager: true });
