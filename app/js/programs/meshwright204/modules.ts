// Each module of the suite hooks in by a file called `hook.ts` in its own folder.
import.meta.glob('./*/hook.ts', { eager: true });
