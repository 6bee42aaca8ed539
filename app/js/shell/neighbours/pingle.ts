export interface PingleMessage {
  /** `them` for the contact's messages, `me` for the user's. */
  sender: string;
  /** Hours, minutes and seconds, such as "03:47:00". */
  time: string;
  text: string;
}

export interface PingleContact {
  id: string;
  nick: string;
  uin: string;
  name: string;
  email: string;
  city: string;
  country: string;
  age: string;
  gender: string;
  interests: string;
  status: string;
  /** Shown beside the status. */
  statusNote: string;
  group: string;
  unread: boolean;
  /** The oldest first. */
  messages: PingleMessage[];
  /** What the contact can say when nothing else fits. */
  replies: string[];
}

/** The instant messenger. */
export interface PingleNeighbour {
  open?(): unknown;
  readonly contacts?: readonly PingleContact[];
  /** Adds a copy unless a contact of that id exists; answers the contact, or nothing for a record without an id. */
  ensureContact?(contact: Partial<PingleContact>): PingleContact | undefined;
  /** False when no contact has that id, or nothing changed. */
  setContactStatus?(id: string, status: string, note: string): boolean;
  /** Brings a message of the contact; false when no contact has that id. */
  receiveMessage?(id: string, text: string): boolean;
  /** The same after that many milliseconds, or when there is a connection and a running machine again. */
  sayLater?(id: string, messages: readonly string[], delay: number): void;
}
declare global {
  interface Window {
    appPingle?: PingleNeighbour;
  }
}
