/** The tool that connects the machine to the network. */
export interface DialUpNeighbour {
  open?(): unknown;
  /** The way to the machines of friends in Network Neighborhood. */
  joinFriends?(): unknown;
  /** While it holds the telephone line nobody else can dial. */
  readonly isOnline?: boolean;
  readonly state?: string;
  hangUp?(): unknown;
  /** Counts what others send and receive, in bytes. */
  count?(sent: number, received: number): void;
  readonly bytesSent?: number;
  readonly bytesRecv?: number;
}

declare global {
  interface Window {
    appDialUp?: DialUpNeighbour;
    /**
     * The state of the connection: exactly `false` is offline, never set counts as connected. The event
     * `connectivity-changed` tells of changes.
     */
    isOnline?: boolean;
  }
}
