/** The video player. */
export interface VideoPlayerNeighbour {
  /**
   * All three arguments may be left out, and the first two may also be null.
   */
  open?(fileName?: string | null, videoSrc?: string | null, autoPlay?: boolean): unknown;
}
declare global {
  interface Window {
    appVideoPlayer?: VideoPlayerNeighbour;
  }
}
