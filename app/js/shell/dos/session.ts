import type { FilePath } from '../files.ts';
import { showFolder } from './places.ts';

/** What a command line remembers from one command to the next. */
export interface DosSession {
  /** Their names in capital letters. */
  variables: Map<string, string>;
  /** Whether the prompt, and each line of a batch file, is shown. */
  echoes: boolean;
  errorLevel: number;
}

/** As the machine begins before its start file has been read. */
export const newSession = (): DosSession => ({
  variables: new Map([
    ['PROMPT', '$P$G'],
    ['PATH', 'C:\\ORVANE;C:\\ORVANE\\COMMAND'],
    ['COMSPEC', 'C:\\ORVANE\\BRENNIC.COM'],
  ]),
  echoes: true,
  errorLevel: 0,
});

/** The prompt as the session has it: `$P` is the folder, `$G` the arrow, `$T` the time and so on. */
export function promptOf({ variables }: DosSession, folder: FilePath, now = new Date()): string {
  const marks: Record<string, string> = {
    P: showFolder(folder),
    N: showFolder(folder).charAt(0),
    G: '>',
    L: '<',
    B: '|',
    Q: '=',
    $: '$',
    _: '\n',
    E: '',
    H: '',
    V: 'Brennic DOS 7.1',
    T: now.toLocaleTimeString('ru'),
    D: now.toLocaleDateString('ru'),
  };
  return (variables.get('PROMPT') || '$P$G').replace(/\$(.)/g, (all, mark: string) => marks[mark.toUpperCase()] ?? all);
}
