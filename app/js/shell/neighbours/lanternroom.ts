/** One line of a room. */
export interface ChatMessage {
  nick: string;
  /** Hours and minutes. */
  time: string;
  text: string;
  /** Colour of the text, `#rrggbb`. */
  color?: string;
  /** A whisper or an action; left out, it is said aloud. `system` lines have no nickname. */
  kind?: 'whisper' | 'action' | 'system';
  /** Whom it is for. */
  to?: string;
}

/** The chat site, once it is loaded: `await loadSite('lanternroom')`. */
export interface LanternroomNeighbour {
  rooms: readonly { id: string; label: string }[];
  selfNick: string;
  getRoomMessages(room: string): ChatMessage[];
  saveRoomMessages(room: string, messages: readonly ChatMessage[]): boolean;
}

declare global {
  interface Window {
    lanternroomSite?: LanternroomNeighbour;
  }
}
