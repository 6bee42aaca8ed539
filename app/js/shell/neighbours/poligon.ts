export interface PoligonClip {
  id: string;
  title?: string;
  locations?: readonly { id: string; name: string }[];
}

export interface PoligonPlayerNeighbour {
  readonly state: 'idle' | 'paused' | 'playing' | 'ended' | 'broken';
  readonly clip?: PoligonClip;
  play(): unknown;
  /** Goes to a place where the clip was filmed. */
  jumpTo(locationId: string): unknown;
}

/** The site of music clips, once it is loaded. */
export interface PoligonNeighbour {
  readonly player?: PoligonPlayerNeighbour | null;
  readonly baseUrl?: string;
  readonly lastUrl?: string;
  clips?(): readonly PoligonClip[];
  /** The id of the clip that an address shows. */
  parseUrl?(address: string): string | null | undefined;
}
declare global {
  interface Window {
    poligonSite?: PoligonNeighbour;
  }
}
