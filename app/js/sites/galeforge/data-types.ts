/**
 * Describes the content the site works with and supplies an empty fallback for it. GaleforgeData
 * is the root: it gathers news, games, the strategy preview, the forge's labels and notes,
 * support, a poll and the chat, and window.GALEFORGE_DATA may hold such an object. emptyData
 * satisfies the same type with empty lists and records, so code that loops over them needs no
 * separate path for absent data.
 */
export interface NewsItem {
  id: string;
  from: string;
  category: string;
  title: string;
  /** `25.11.1998` */
  date: string;
  lead: string;
  body: readonly string[];
  bullets?: readonly string[];
}

/**
 * Name, quotes and pissed lines come in pairs, one for each side; cost, stats and ability are
 * shared by both.
 */
export interface Unit {
  id: string;
  allianceName: string;
  hordeName: string;
  cost: string;
  stats: string;
  ability: string;
  allianceQuotes: readonly string[];
  hordeQuotes: readonly string[];
  alliancePissed: readonly string[];
  hordePissed: readonly string[];
}

export interface Place {
  id: string;
  name: string;
  text: string;
  x: number;
  y: number;
}

export interface Game {
  id: string;
  /** In the game catalogue. */
  gameId: string;
  title: string;
  size: string;
  lead: string;
  text: readonly string[];
  needs: string;
}

/**
 * Written posts and the replies built by answered share this shape, so a list can mix them.
 */
export interface ChatPost {
  id: string;
  channel: string;
  nick: string;
  role: string;
  isDev: boolean;
  time: string;
  text: string;
}

export interface Quest {
  id: string;
  title: string;
  steps: readonly string[];
}

export interface GaleforgeData {
  site: { date: string; dateLong: string; hitsBase: number };
  studio: {
    gateways: readonly { id: string; name: string; text: string }[];
    milestones: readonly { date: string; text: string }[];
    departments: readonly { name: string; text: string }[];
    jobs: readonly { title: string; text: string }[];
  };
  news: readonly NewsItem[];
  games: readonly Game[];
  banneryard: {
    /**
     * This text and the next two are optional and emptyData omits them, so a reader has to cope
     * with undefined.
     */
    title?: string;
    status?: string;
    loreIntro?: string;
    readiness: readonly { label: string; pct: number }[];
    places: readonly Place[];
    units: readonly Unit[];
    resources: readonly { name: string; text: string }[];
    /**
     * Pairs go by position, question first, unlike support with its named fields.
     */
    faq: readonly (readonly [question: string, answer: string])[];
  };
  refugium: {
    baseTypes: readonly { id: string; label: string }[];
    /**
     * Keyed by runeword id; runewords puts an empty string where an id has no note.
     */
    notes: Readonly<Record<string, string>>;
    elderanQuests: readonly Quest[];
  };
  support: readonly { question: string; answer: string }[];
  poll: { question?: string; options: readonly { id: string; label: string; baseVotes: number }[] };
  skirmnetChannels: readonly { id: string; topic: string }[];
  skirmnetUsers: Readonly<Record<string, readonly string[]>>;
  skirmnetPosts: readonly ChatPost[];
}

/** What the site shows when it has no data at all. */
export const emptyData: GaleforgeData = {
  site: { date: '25.11.1998', dateLong: '25 ноября 1998 г.', hitsBase: 492_810 },
  studio: { gateways: [], milestones: [], departments: [], jobs: [] },
  news: [],
  games: [],
  banneryard: { readiness: [], places: [], units: [], resources: [], faq: [] },
  refugium: { baseTypes: [], notes: {}, elderanQuests: [] },
  support: [],
  poll: { options: [] },
  skirmnetChannels: [],
  skirmnetUsers: {},
  skirmnetPosts: [],
};

declare global {
  interface Window {
    /**
     * Only informs the type checker; the property stays undefined until something assigns it.
     */
    GALEFORGE_DATA?: GaleforgeData;
  }
}
