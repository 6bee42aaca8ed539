const charactersATick = 11;

/** A block of the log that appears as if somebody typed it. */
export class TypedBlock {
  /** Each piece of text, in full, and how much of it is shown. */
  readonly pieces: { node: Text; text: string; shown: number }[] = [];
  index = 0;
  readonly block: HTMLElement;
  private timer: ReturnType<typeof setInterval> | undefined;

  constructor(block: HTMLElement) {
    this.block = block;
    const walker = document.createTreeWalker(block, NodeFilter.SHOW_TEXT);
    while (walker.nextNode()) {
      const node = walker.currentNode as Text;
      this.pieces.push({ node, text: node.data, shown: 0 });
    }
  }

  start(tick: () => void): void {
    for (const { node } of this.pieces) node.data = '';
    this.timer = setInterval(tick, 16);
  }

  /** Answers whether everything is there. */
  step(): boolean {
    let budget = charactersATick;
    while (budget > 0 && this.index < this.pieces.length) {
      const piece = this.pieces[this.index]!;
      const isBlank = piece.text.trim() === '';
      const more = isBlank ? piece.text.length : Math.min(budget, piece.text.length - piece.shown);
      piece.shown += more;
      piece.node.data = piece.text.slice(0, piece.shown);
      if (!isBlank) budget -= more;
      if (piece.shown === piece.text.length) this.index++;
    }
    while (this.pieces[this.index]?.text.trim() === '') {
      this.pieces[this.index]!.node.data = this.pieces[this.index]!.text; // Blanks cost nothing.
      this.index++;
    }
    return this.index === this.pieces.length;
  }

  finish(): void {
    this.stop();
    for (const { node, text } of this.pieces) if (node.data !== text) node.data = text;
  }

  stop(): void {
    clearInterval(this.timer);
  }
}
