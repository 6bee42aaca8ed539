/** The music player. */
export interface TunebarrelTrack {
  title: string;
  artist?: string;
  /**
   * A file below `content/music/`, a data address, a web address, or a bracketed name of a MIDI tune. At addresses of the
   * machine's own web and under names that nobody has written a tune for, one is made up: always the same for the same
   * name, and in the style that its words tell (rave, dance, rock, jazz, lounge, song).
   */
  src: string;
  /** A stream without an end. */
  live?: boolean;
}

export interface TunebarrelSkin {
  id: string;
  name: string;
  author: string;
}

export interface TunebarrelNeighbour {
  open?(fileName?: string, src?: string): unknown;
  playlist?: readonly TunebarrelTrack[];
  /** Answers the place of the track in the playlist. */
  addTrack?(track: TunebarrelTrack): number;
  play?(index: number): unknown;
  setSkin?(id: string): unknown;
  skins?: readonly TunebarrelSkin[];
  installSkin?(id: string): boolean;
  getInstalledSkinIds?(): string[];
}

declare global {
  interface Window {
    appTunebarrel?: TunebarrelNeighbour;
  }
}
