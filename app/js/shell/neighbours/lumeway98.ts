import type { Invitation } from './orvanet.ts';

/** The live interface of the role-playing game, there while its window is open. */
export interface LumewayInterface {
  /** Nothing before a game is loaded. */
  game?: unknown;
  /** `title` on the title screen. */
  mode?: string;
  latestSlot?: string;
  /** False when there is no save in the slot. */
  loadGame?(slot: string | undefined): boolean;
  netInviteAccept?(invitation: Invitation): unknown;
  /** Goes to see a friend, by the id of the friend's machine. */
  netVisit?(uid: string): unknown;
  /** Sits down at a game table. */
  netJoinTable?(code: string, simulation: unknown): unknown;
}

export interface LumewayNeighbour {
  open?(): unknown;
  ui?: LumewayInterface | undefined;
}
declare global {
  interface Window {
    appLumeway98?: LumewayNeighbour;
  }
}
