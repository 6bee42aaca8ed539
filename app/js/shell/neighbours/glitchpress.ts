export interface GlitchpressArticle {
  id: string;
  /** The text file it is saved as. */
  file: string;
}

/** The hackers' magazine, once it is loaded. */
export interface GlitchpressNeighbour {
  /** Starts or stops the page's tune; the button shows which. */
  toggleChiptune?(button: HTMLElement | null): unknown;
  getArticles?(): readonly GlitchpressArticle[];
  articleText?(article: GlitchpressArticle): string;
}
declare global {
  interface Window {
    glitchpressSite?: GlitchpressNeighbour;
  }
}
