/** Icon and opening program by a file name's ending. */
const kinds: Record<string, [icon: string, app?: string]> = {
  txt: ['file-txt', 'notepad'],
  log: ['file-txt', 'notepad'],
  ini: ['file-ini', 'notepad'],
  exe: ['file-exe'],
  com: ['file-exe'],
  bmp: ['file-image', 'paint'],
  png: ['file-image', 'paint'],
  wav: ['file-audio', 'tunebarrel'],
};

const kindOf = (name: string) => {
  const ending = name.slice(name.lastIndexOf('.') + 1).toLowerCase();
  return Object.hasOwn(kinds, ending) ? kinds[ending] : undefined;
};

export const iconForName = (name: string): string => kindOf(name)?.[0] ?? 'file-txt';
export const appForName = (name: string): string | undefined => kindOf(name)?.[1];
