/** An error that no program has caught. */
export interface CrashRecord {
  /** The address of the script in which it arose. */
  src: string;
  stack: string;
  message: string;
  /** ISO 8601 in UTC. */
  at: string;
}

const kept = 20;
const records: CrashRecord[] = [];
let listener: ((record: CrashRecord) => unknown) | undefined;

/** The last errors since the page was loaded: a report takes them along. */
export const recentErrors = (): readonly CrashRecord[] => records;

export function onCrash(act: (record: CrashRecord) => unknown): void {
  listener = act;
}

/** What the browser says of a stopped download or of a sound that may not play yet is no failure of a program. */
const harmless = ['AbortError', 'NotAllowedError'];

function take(error: unknown, source = ''): void {
  if (!(error instanceof Error) || harmless.includes(error.name)) return;
  const stack = error.stack ?? '';
  const addresses = [...stack.matchAll(/https?:\/\/[^\s)]+?(?=(?::\d+){0,2}(?:\)|\s|$))/g)].map(([address]) => address);
  // A program fails in its own name, also when the last step was one of the shell.
  const src = addresses.find((address) => address.includes('js/apps/')) ?? (source || (addresses[0] ?? ''));
  const record = { src, stack, message: String(error), at: new Date().toISOString() };
  records.push(record);
  if (records.length > kept) records.shift();
  listener?.(record);
}

window.addEventListener('error', ({ error, filename }) => take(error, filename));
window.addEventListener('unhandledrejection', ({ reason }) => take(reason));
