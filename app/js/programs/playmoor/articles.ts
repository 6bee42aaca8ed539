/** The texts of the disc itself: what the window shows is what lies in the folders of drive D:. */
const sources = import.meta.glob('#shell/files/discs/playmoor_09_1998/**/*', {
  query: '?raw',
  import: 'default',
  eager: true,
}) as Record<string, string>;

const withoutDate = (source: string) => source.replace(/^@ \S+ \S+\n/, '').trim();

export interface Article {
  title: string;
  text: string;
}

/** The file of that name, wherever it lies on the disc. */
export function textOf(name: string): string {
  const found = Object.entries(sources).find(([path]) => path.normalize('NFC').endsWith(`/${name}`));
  return found ? withoutDate(found[1]) : '';
}

/** What did not fit into the magazine. */
export const articles: readonly Article[] = Object.entries(sources)
  .map(([path, source]) => [path.normalize('NFC'), source] as const)
  .filter(([path]) => path.includes('/text/'))
  .map(([path, source]) => ({
    title: path
      .split('/')
      .pop()!
      .replace(/\.txt$/i, ''),
    text: withoutDate(source),
  }));
