export interface ZevvoVideo {
  id: string;
  title: string;
  /** Key of its channel. */
  channel: string;
  /** What the assistant thinks of this video; it has something to say of every other one, too. */
  notes?: { mood?: string; line?: string; end?: string; draft?: string };
}

/** The video site, once it is loaded. */
export interface ZevvoNeighbour {
  readonly baseUrl?: string;
  /** The address shown last. */
  readonly lastUrl?: string;
  readonly videos?: readonly ZevvoVideo[];
  readonly channels?: Readonly<Record<string, { name: string }>>;
  /** `user` is empty while nobody is signed in. */
  readonly state?: { user: string };
  route?(address?: string): { page: string; params: Readonly<Record<string, string>>; user?: string };
  video?(id: string): ZevvoVideo | null | undefined;
  esc?(text: string): string;
}
declare global {
  interface Window {
    zevvoSite?: ZevvoNeighbour;
  }
}
