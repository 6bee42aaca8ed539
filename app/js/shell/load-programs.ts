import { addLaterIcons } from './icons.ts';
import './lost-server.ts'; // Before anything that may be missing is asked for.

/** What every program's folder offers in its `app.ts`. */
export interface ProgramModule {
  register(): void;
}

type Loaders = Record<string, () => Promise<ProgramModule>>;

const nameOf = (path: string) => path.split('/').at(-2) ?? path;

/** While somebody builds, each program loads for itself, so that a half-written one keeps no other from starting. */
async function findPrograms(): Promise<Loaders> {
  if (import.meta.env.DEV) return import.meta.glob<ProgramModule>('../apps/*/app.ts');
  const { programs } = await import('./all-programs.ts');
  return Object.fromEntries(Object.entries(programs).map(([path, program]) => [path, async () => program]));
}

/**
 * Loads the small object of each program, right after the desktop is usable. A broken one leaves the others standing.
 * Builders may ask for some of them only: `?programs=notepad,paint`.
 */
export async function loadPrograms(): Promise<void> {
  await import('./later.ts').catch(console.error);
  const wanted = new URLSearchParams(location.search).get('programs')?.split(',');
  const chosen = Object.entries(await findPrograms()).filter(([path]) => !wanted || wanted.includes(nameOf(path)));
  const programs = chosen.map(async ([path, load]) => {
    try {
      const program = await load();
      program.register();
    } catch (error) {
      console.error(`The program in ${nameOf(path)} did not start`, error);
    }
  });
  await Promise.all([addLaterIcons().catch(console.error), ...programs]);
  document.body.classList.add('programs-ready');
  window.dispatchEvent(new Event('programs-ready'));
}
