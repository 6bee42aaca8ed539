/*
 * Puts the fixed film records together with what the viewer has done, and answers the questions
 * the pages ask. The getters choose between the records as written and an English copy at each
 * call, so a change of language shows at the next read without a new instance. Views, ratings and
 * comments start from the record and add the entry that `state` holds for that video, while the
 * records stay untouched. Changes to `state` live in memory until `saveState` writes them.
 */
import { channels, inEnglish, videos } from '#kits/films/catalogue.ts';
import type { Channel } from '#kits/films/channel.ts';
import { type Comment, categories, type Video } from '#kits/films/video.ts';
import { withAnswers } from '#kits/sites/answers.ts';
import { escape } from '#lib/escape.ts';
import { ownValue } from '#lib/records.ts';
import { writeStored } from '#lib/stored.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { i18n, inLanguage } from '#shell/texts.ts';
import { tagsInEnglish } from './tags.ts';
import { loadViewer, storeKey, type ViewerState } from './viewer.ts';
import { viewers } from './viewers.ts';

const sortKeys: Record<string, (catalogue: Catalogue, video: Video) => number> = {
  mr: (_, video) => video.order,
  mp: (catalogue, video) => catalogue.views(video),
  tr: (catalogue, video) => catalogue.rating(video).avg,
  md: (catalogue, video) => catalogue.commentsOf(video).length,
  tf: (_, video) => video.favorited,
};

/** The videos, their channels, and what viewers made of them. */
export class Catalogue {
  readonly baseUrl = siteAddress('zevvo');
  private readonly english: readonly Video[] = videos.map((video) => ({
    ...inEnglish(video),
    tags: tagsInEnglish(video.tags),
  }));
  /** In the language of the machine. */
  get videos(): readonly Video[] {
    // The two lists hold different objects for the same video, so compare by `id` unless both
    // sides come from the same list.
    return i18n.getLanguage() === 'en' ? this.english : videos;
  }
  /** Those who have a video to show. */
  get channels(): Readonly<Record<string, Channel>> {
    return i18n.getLanguage() === 'en' ? this.byAccount : this.byName;
  }
  /**
   * Must stand before `byAccount`, which is built from it: fields are set in the order in which
   * they are written.
   */
  private readonly byName = Object.fromEntries(
    channels
      .filter(({ user }) => videos.some(({ channel }) => channel === user))
      .map((channel) => [channel.user, channel]),
  );
  /** Whoever reads no Russian calls people by their accounts. */
  private readonly byAccount = Object.fromEntries(
    Object.entries(this.byName).map(([user, channel]) => [user, { ...channel, name: user }]),
  );
  get categories(): (readonly [id: string, name: string])[] {
    const used = Object.entries(categories).filter(([id]) => videos.some(({ category }) => category === id));
    return used.map(([id, name]) => [id, inLanguage(name)]);
  }
  state: ViewerState = this.loadState();

  loadState(): ViewerState {
    return loadViewer();
  }
  /** Answers whether it is really kept. */
  saveState(): boolean {
    return writeStored(storeKey, this.state);
  }

  esc = (text: unknown): string => escape(text);

  video(id: string): Video | undefined {
    return this.videos.find((video) => video.id === id);
  }
  channelOf = (video: Video): Channel => this.channels[video.channel]!;
  /** A channel by its key, whatever the size of the letters. */
  channel(user = ''): Channel | undefined {
    // Both sides are lowered for the comparison, but the real key is kept for the lookup: `ABC`
    // finds the channel stored under `abc`.
    const key = Object.keys(this.channels).find((each) => each.toLowerCase() === user.toLowerCase());
    return key === undefined ? undefined : this.channels[key];
  }
  videosOf = (channel: Channel): Video[] => this.videos.filter((video) => video.channel === channel.user);
  categoryName = (id: string): string => this.categories.find(([each]) => each === id)?.[1] ?? '';
  duration = (video: Video): number => video.duration;
  thumbs = ({ id }: Video): string[] => [1, 2, 3].map((index) => `content/Zevvo/thumbs/${id}-${index}.png`);
  avatar = ({ user }: Channel): string => `content/Zevvo/avatars/${user}.png`;
  banner = ({ user, banner }: Channel): string => `content/Zevvo/banners/${user}.${banner ? 'png' : 'svg'}`;

  views = (video: Video): number => video.views + (ownValue(this.state.views, video.id) ?? 0);
  /** Stars from 0 to 5, and how many people gave some. */
  rating(video: Video): { avg: number; count: number } {
    const { average, count } = video.rating;
    const given = ownValue(this.state.rated, video.id);
    // No stars and zero stars both leave the rating as recorded. Otherwise the viewer counts as
    // one more voter: an average of 4 from 3 people and a 5 give (4 × 3 + 5) / 4 = 4.25 from 4
    // people.
    if (!given) return { avg: average, count };
    return { avg: (average * count + given) / (count + 1), count: count + 1 };
  }
  givenStars = (video: Video): number => ownValue(this.state.rated, video.id) ?? 0;
  /**
   * The viewer's own comments follow those of the record. Answers are marked with `isAnswer`, by
   * which the page keeps them below the comment they follow.
   */
  commentsOf = (video: Video): readonly Comment[] => [
    ...video.comments,
    ...withAnswers(ownValue(this.state.comments, video.id) ?? [], viewers, ({ author, text }, { date }) => ({
      user: author,
      date,
      text,
      isAnswer: true,
    })),
  ];

  sorted(key: string): Video[] {
    const rank = ownValue(sortKeys, key) ?? sortKeys.mr!;
    // Sorting works in place, so it gets a copy and the shared list keeps its order. Videos of
    // equal rank stay in the order of that list.
    return [...this.videos].sort((one, other) => rank(this, other) - rank(this, one));
  }

  /** Titles and descriptions in both languages: one looks for what one has heard of. */
  wordsOf({ id }: Video): string[] {
    // Looked up again by `id`, because the given video may be the English copy while the words are
    // wanted in both languages.
    const { title, description, english, tags } = videos.find((video) => video.id === id)!;
    const words = [...tags, ...tagsInEnglish(tags)].join(', ');
    return [title, description, english.title, english.description, words];
  }

  /** Every word must stand somewhere in what is known of the video. */
  search(query: string): Video[] {
    const words = query.toLowerCase().split(/\s+/).filter(Boolean);
    // Without this a blank query would list every video, since `every` is true when there are no
    // words.
    if (words.length === 0) return [];
    return this.videos.filter((video) => {
      const { name, user } = this.channelOf(video);
      const known = [...this.wordsOf(video), name, user, this.categoryName(video.category)];
      // The spaces between the parts keep a word from matching across two of them. Inside a part
      // any piece counts, so `cat` finds `catalogue`.
      const text = known.join(' ').toLowerCase();
      return words.every((word) => text.includes(word));
    });
  }

  /** Whether somebody of the site already has this name. */
  isMember(name: string): boolean {
    const names = [
      ...channels.map(({ user }) => user),
      ...this.videos.flatMap(({ comments }) => comments.map(({ user }) => user)),
    ];
    return names.some((each) => each.toLowerCase() === name.toLowerCase());
  }
}
