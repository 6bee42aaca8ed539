/** The site of web cartoons, once it is loaded. */
export interface ToonbarnNeighbour {
  /** Says a text in the voice of somebody of the cast. */
  speakLine?(who: string, text: string): boolean;
  setWallpaper?(id: string): boolean;
}
declare global {
  interface Window {
    toonbarnSite?: ToonbarnNeighbour;
  }
}
