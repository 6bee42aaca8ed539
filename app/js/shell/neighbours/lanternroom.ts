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
  /** Somebody still writes it; in milliseconds. */
  due?: number;
}

/** The chat site, once it is loaded: `await loadSite('lanternroom')`. */
export interface LanternroomNeighbour {
  rooms: readonly { id: string; label: string }[];
  selfNick: string;
  getRoomMessages(room: string): ChatMessage[];
  saveRoomMessages(room: string, messages: readonly ChatMessage[]): boolean;
  /** Says something as the visitor; somebody answers a little later. */
  speak(room: string, text: string): boolean;
  /** The regulars talk on: whoever shows a room calls it now and then. */
  talkOn(): void;
}

declare global {
  interface Window {
    lanternroomSite?: LanternroomNeighbour;
  }
}
