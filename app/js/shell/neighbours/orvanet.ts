import type { Children } from '../files.ts';

/** A friend's machine. */
export interface OrvanetFriend {
  uid: string;
  name: string;
  /** Switched on and connected. */
  on: boolean;
  status: string;
}

/** A table at which a game waits for players. */
export interface OrvanetTable {
  code: string;
  host: string;
  hostUid: string;
  sim: string;
  diff: string;
  seats: number;
}

/** `visit`, or the kind of a game table. */
export interface Invitation {
  kind: string;
  name: string;
  [data: string]: unknown;
}

/** The network between the machines of friends. `orvanet-changed` on the page's window tells of changes. */
export interface OrvanetLayer {
  hasConsent(): boolean;
  setConsent(agreed: boolean): void;
  /** `online` when connected. */
  readonly state: string;
  uid(): string;
  readonly friends?: { readonly list: readonly OrvanetFriend[] };
  readonly tables?: readonly OrvanetTable[];
  /** Answers whether it was sent. */
  send(kind: string, payload?: unknown): boolean;
  activeInvites(): readonly Invitation[];
}

/** The machines that Network Neighborhood shows. */
export interface OrvanetShellNeighbour {
  /** Whether the service that finds the neighbours runs. */
  isRunning?: boolean;
  /** The name by which the network sees this machine. */
  computerName?: string;
  children?(): Children;
  /** Changes whenever the machines do. */
  fingerprint?(): string;
}
declare global {
  interface Window {
    Orvanet?: OrvanetLayer;
    OrvanetShell?: OrvanetShellNeighbour;
  }
}
