/** The tool that connects the machine to the network. */
export interface DialUpNeighbour {
  open?(): unknown;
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
