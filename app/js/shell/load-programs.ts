import { addLaterIcons, laterIcons } from './icons.ts';
import './lost-server.ts'; // Before anything that may be missing is asked for.

/** What every program's folder offers in its `app.ts`. */
export interface ProgramModule {
  register(): void;
}

type Loaders = Record<string, () => Promise<ProgramModule>>;

const nameOf = (path: string) => path.split('/').at(-2) ?? path;

/** While somebody builds, each program loads for itself, so that a half-written one keeps no other from starting. */
async function findPrograms(): Promise<Loaders> {
  if (import.meta.env.DEV) return import.meta.glob<ProgramModule>('../{programs/*,sites/*,games/*/*}/app.ts');
  const { programs } = await import('./all-programs.ts');
  return Object.fromEntries(Object.entries(programs).map(([path, program]) => [path, async () => program]));
}

/**
 * Loads the small object of each program, right after the desktop is usable. A broken one leaves the others standing.
 * Builders may ask for some of them only: `?programs=notepad,paint`.
 */
export async function loadPrograms(): Promise<void> {
  const icons = laterIcons(); // On their way while the programs are.
  icons.catch(() => {}); // Told below, when they are wanted.
  await import('./later.ts').catch(console.error);
  const wanted = new URLSearchParams(location.search).get('programs')?.split(',');
  const chosen = Object.entries(await findPrograms()).filter(([path]) => !wanted || wanted.includes(nameOf(path)));
  const loaded = await Promise.all(
    chosen.map(([path, load]) =>
      load().catch((error) => void console.error(`The program in ${nameOf(path)} did not start`, error)),
    ),
  );
  const { vfs } = await import('./files.ts');
  vfs.together(() => {
    loaded.forEach((program, index) => {
      try {
        program?.register();
      } catch (error) {
        console.error(`The program in ${nameOf(chosen[index]![0])} did not start`, error);
      }
    });
    return true;
  });
  await addLaterIcons(icons).catch(console.error);
  document.body.classList.add('programs-ready');
  window.dispatchEvent(new Event('programs-ready'));
}
