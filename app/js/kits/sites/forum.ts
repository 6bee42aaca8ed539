import { escape } from '#lib/escape.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { webGif } from '#shell/icons.ts';
import { type Answer, answersTo } from './answers.ts';
import { sortableDate } from './entries.ts';
import { onPress } from './press.ts';

export interface ForumPost {
  author: string;
  /** `19.12.1998 21:40` */
  date: string;
  /** As typed. */
  text: string;
  rank?: string;
}

export interface ForumThread {
  id: number;
  section: string;
  title: string;
  views: number;
  posts: readonly ForumPost[];
  /** Takes no replies. */
  locked?: boolean;
  /** Opened by the visitor. */
  own?: boolean;
}

type SectionField = 'forum' | 'catKey';
type OwnThread = { id: number; title: string; views?: number; posts: ForumPost[] } & Partial<
  Record<SectionField, string>
>;

interface ForumRecord {
  threads: OwnThread[];
  /** The visitor's posts in the threads that were there before him. */
  replies: Record<string, ForumPost[]>;
}

interface ForumRules {
  key: string;
  seeds: readonly ForumThread[];
  sections: readonly string[];
  /** Where a thread lands whose section does not exist. */
  fallback: string;
  /** The name of the section in a stored thread. */
  sectionField: SectionField;
  /** Own threads are numbered from above it. */
  idBase: number;
  /** The date of a new post. */
  stamp(): string;
  /** Newest first, by the first post or by the last one. */
  order: 'opened' | 'answered';
  /** Of the visitor's posts: his first in a thread of his own, the others there, and those in threads of others. */
  ranks?: { opener: string; member: string; reader: string };
  /** What the regulars say to the visitor's posts. */
  answers?: readonly Answer[];
}

const isPost = (post: unknown): post is ForumPost => typeof Object(post).text === 'string';
const postsOf = (list: unknown): ForumPost[] => (Array.isArray(list) ? list.filter(isPost) : []);

/** Threads that were always there, and what the visitor adds to them. */
export class Forum {
  private readonly rules: ForumRules;

  constructor(rules: ForumRules) {
    this.rules = rules;
  }

  getUser(): ForumRecord {
    return readStored<ForumRecord>(this.rules.key, { threads: [], replies: {} }, (_, stored) => {
      const { threads, replies } = Object(stored);
      return {
        threads: (Array.isArray(threads) ? threads : [])
          .filter((thread) => Number.isSafeInteger(Object(thread).id))
          .map((thread) => ({ ...thread, posts: postsOf(thread.posts) }))
          .filter(({ posts }) => posts.length > 0),
        replies: Object.fromEntries(Object.entries(Object(replies)).map(([id, list]) => [id, postsOf(list)])),
      };
    });
  }

  writeUser(record: ForumRecord): boolean {
    return writeStored(this.rules.key, record);
  }

  getThreads(): ForumThread[] {
    const { seeds, order, ranks, sectionField, fallback } = this.rules;
    const user = this.getUser();
    const answered = (posts: readonly ForumPost[]): ForumPost[] => {
      const said = answersTo(
        posts.map(({ text }) => text),
        this.rules.answers ?? [],
      );
      return posts.flatMap((post, index) => {
        const answer = said[index];
        return answer ? [post, { author: answer.author, date: post.date, text: answer.text }] : [post];
      });
    };
    const own = user.threads.map(
      (thread): ForumThread => ({
        id: thread.id,
        section: thread[sectionField] ?? fallback,
        title: String(thread.title),
        views: 1,
        own: true,
        posts: answered(
          thread.posts.map((post, at) => (ranks ? { rank: at === 0 ? ranks.opener : ranks.member, ...post } : post)),
        ),
      }),
    );
    const others = seeds.map((thread): ForumThread => {
      const added = user.replies[thread.id] ?? [];
      return {
        ...thread,
        posts: [...thread.posts, ...answered(added.map((post) => (ranks ? { rank: ranks.reader, ...post } : post)))],
      };
    });
    const when = ({ posts }: ForumThread) => sortableDate(posts.at(order === 'opened' ? 0 : -1)?.date);
    return [...own, ...others].sort((one, other) => when(other).localeCompare(when(one)) || other.id - one.id);
  }

  /** The thread's new number of posts; 0 when it takes none or nothing could be stored. */
  addReply(id: number, author: string, text: string): number {
    const user = this.getUser();
    const post = { author, date: this.rules.stamp(), text };
    const own = user.threads.find((thread) => thread.id === id);
    const seed = this.rules.seeds.find((thread) => thread.id === id);
    if (own) own.posts.push(post);
    else if (seed && !seed.locked) user.replies[id] = [...(user.replies[id] ?? []), post];
    else return 0;
    if (!this.writeUser(user)) return 0;
    return this.getThreads().find((thread) => thread.id === id)?.posts.length ?? 0;
  }

  /** Its id; 0 when it could not be stored. */
  addThread(section: string, title: string, author: string, text: string): number {
    const { idBase, sections, fallback, sectionField, stamp } = this.rules;
    const user = this.getUser();
    const id = Math.max(idBase, ...user.threads.map((thread) => thread.id)) + 1;
    const known = sections.includes(section) ? section : fallback;
    user.threads.push({ id, [sectionField]: known, title, views: 1, posts: [{ author, date: stamp(), text }] });
    return this.writeUser(user) ? id : 0;
  }
}

interface PostCodes {
  /** What stands around the text between `[b]` and `[/b]`. */
  tags: Readonly<Record<string, readonly [opening: string, closing: string]>>;
  /** The picture of each sign; words in brackets are written in capitals here. */
  smileys: Readonly<Record<string, string>>;
}

/** A post as markup: codes in pairs, signs as small pictures, everything else as it was typed. */
export function formatPost(text: string, { tags, smileys }: PostCodes): string {
  let markup = escape(text).replaceAll('&quot;', '"');
  for (const [tag, [opening, closing]] of Object.entries(tags)) {
    const pair = new RegExp(`\\[${tag}\\](.*?)\\[/${tag}\\]`, 'gis');
    markup = markup.replace(pair, (_, inner) => opening + inner + closing);
  }
  // All signs at once: the markup of a picture has signs of its own.
  return markup
    .replace(/(?<=^|[\s>])B\)|:\)|:D|:[Pp]|\[[А-ЯЁа-яё]+\]/g, (sign) => {
      const picture = smileys[sign.toUpperCase()];
      return picture ? webGif(picture) : sign;
    })
    .replace(/\r?\n/g, '<br>');
}

/** Links with `data-cite`, the number of a post, put what it says into the field where the answer is written. */
export function bindCiting(container: HTMLElement, posts: readonly ForumPost[]): void {
  onPress(container, '[data-cite]', ({ dataset }) => {
    const field = container.querySelector('textarea');
    const post = posts[Number(dataset.cite)];
    if (!field || !post) return;
    const said = post.text.replace(/\[quote\].*?\[\/quote\]\s*/gis, ''); // What it cites itself stays where it is.
    field.setRangeText(`[quote]${post.author}: ${said}[/quote]\n`, field.selectionStart, field.selectionEnd, 'end');
    field.focus();
  });
}

/** Buttons with `data-tag` or `data-smile` write their code into the field that `data-target` names. */
export function bindToolbar(container: HTMLElement): void {
  for (const button of container.querySelectorAll<HTMLElement>('[data-tag], [data-smile]')) {
    button.addEventListener('click', (event) => {
      event.preventDefault();
      const { tag, smile, target } = button.dataset;
      const field = container.querySelector<HTMLTextAreaElement>(`#${CSS.escape(target ?? '')}`);
      if (!field) return;
      const { selectionStart: from, selectionEnd: to, value } = field;
      const chosen = value.slice(from, to);
      const [before, after] = tag ? [`[${tag}]`, `[/${tag}]`] : [`${smile} `, ''];
      field.setRangeText(before + chosen + after, from, to, 'end');
      if (tag && !chosen) field.setSelectionRange(from + before.length, from + before.length);
      field.focus();
    });
  }
}
