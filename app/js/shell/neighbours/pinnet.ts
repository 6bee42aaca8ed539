/** The office assistant. */
export interface PinnetNeighbour {
  open?(): unknown;
  hideBalloon?(): unknown;
  onRecycleBinEmptied?(items: { name: string }[]): unknown;
  /** `source` names who changed the display effects; its own changes are not reported to it. */
  onDisplayEffectsChanged?(changes: object, source: string): unknown;
}
declare global {
  interface Window {
    appPinnet?: PinnetNeighbour;
  }
}
