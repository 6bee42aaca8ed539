/**
 * Finds an icon and a program by the ending of a file name. The table groups endings that share
 * both, and a loop spreads it at load time into a map with one entry per ending, which both
 * exported lookups read through `kindOf`.
 */
interface Kind {
  icon: string;
  /** The program that opens such files, unless the file itself names one. */
  app?: string | undefined;
}

const table: [endings: string, icon: string, app?: string][] = [
  ['txt log me 1st diz nfo pas tmp', 'file-txt', 'notepad'],
  ['clp', 'file-txt', 'clipboard-viewer'],
  ['ini inf cfg', 'file-ini', 'notepad'],
  ['bat', 'file-bat', 'notepad'],
  ['reg', 'file-reg', 'regedit'],
  ['doc rtf wri', 'file-doc', 'quilldesk'],
  ['bmp png jpg jpeg gif pcx tga rgb ham', 'file-bmp', 'paint'],
  ['mwb obj', 'meshwright204', 'meshwright204'],
  ['vid', 'meshwright', 'meshwright'],
  ['wav mp3', 'file-audio', 'tunebarrel'],
  ['mid m3u tbs', 'file-music', 'tunebarrel'],
  ['ptm', 'file-music', 'patternmill'],
  ['avi mov mpg mp4', 'file-video', 'video-player'],
  ['zip arj rar cab', 'file-zip', 'cratewise'],
  ['bas', 'file-bas', 'stepbasic'],
  ['dm', 'file-dm', 'dialmere'],
  ['dmt', 'file-dmt'],
  ['xls', 'file-xls', 'cellwright'],
  ['htm html url', 'file-htm'],
  ['ttf fon', 'file-font'],
  ['hlp', 'file-hlp'],
  ['scr theme', 'display', 'desktop-look'],
  ['exe com', 'file-exe'],
  ['sys dll vxd drv ocx dat bin', 'file-sys', 'notepad'],
];

const kinds = new Map<string, Kind>();
for (const [endings, icon, app] of table) for (const ending of endings.split(' ')) kinds.set(ending, { icon, app });

/**
 * `Photo.JPG` is looked up as `jpg`. Without a dot `lastIndexOf` gives -1, so the whole name
 * counts as the ending: a file called just `log` opens in notepad.
 */
const kindOf = (name: string): Kind | undefined => kinds.get(name.slice(name.lastIndexOf('.') + 1).toLowerCase());

export const iconForName = (name: string): string => kindOf(name)?.icon ?? 'file-txt';
/**
 * Nothing comes back for an unknown ending, but also for a known one without a program, such as
 * `ttf`.
 */
export const appForName = (name: string): string | undefined => kindOf(name)?.app;
