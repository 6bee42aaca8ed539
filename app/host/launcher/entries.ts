import type { FeedTexts, NewsItem, ReleaseNote } from '../update/texts.ts';
import { compareVersions, isNewer } from '../update/version.ts';

interface EntryOf<Kind extends string, Data> {
  readonly id: string;
  readonly kind: Kind;
  /** Year-month-day. */
  readonly date: string;
  readonly data: Data;
  readonly installed: boolean;
}
export type Entry = EntryOf<'version', ReleaseNote> | EntryOf<'news', NewsItem>;

/** Releases and news in one list, newest first; releases beyond the offered one are not shown yet. */
export function listEntries({ notes, news }: FeedTexts, installed?: string, offered?: string): Entry[] {
  const releases = (notes?.versions ?? [])
    .filter(({ version }) => !offered || !isNewer(version, offered))
    .map(
      (data): Entry => ({
        id: `v:${data.version}`,
        kind: 'version',
        date: data.date.split('.').reverse().join('-'),
        data,
        installed: installed !== undefined && installed !== 'dev' && !isNewer(data.version, installed),
      }),
    );
  const items = (news?.items ?? []).map(
    (data): Entry => ({ id: `n:${data.id}`, kind: 'news', date: data.date, data, installed: true }),
  );
  return [...releases, ...items].sort((first, second) => {
    if (first.date !== second.date) return first.date < second.date ? 1 : -1;
    const bothReleases = first.kind === 'version' && second.kind === 'version';
    return bothReleases ? compareVersions(second.data.version, first.data.version) : 0;
  });
}

export function chooseFirst(
  entries: readonly Entry[],
  { read, installed, justInstalled }: { read: ReadonlySet<string>; installed?: string; justInstalled?: string },
): Entry | undefined {
  const release = (version?: string) => entries.find(({ id }) => version !== undefined && id === `v:${version}`);
  return (
    entries.find((entry) => entry.kind === 'version' && !entry.installed) ??
    release(justInstalled) ??
    entries.find(({ id }) => !read.has(id)) ??
    release(installed) ??
    entries[0]
  );
}
