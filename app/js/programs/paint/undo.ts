/** Pictures to go back to, the latest last, and those that were left by going back. Together they stay within a limit. */
export class UndoLists {
  readonly undoStack: ImageData[] = [];
  readonly redoStack: ImageData[] = [];
  private readonly limit: number;

  constructor(limitInBytes: number) {
    this.limit = limitInBytes;
  }

  /** The picture as it is before a change. */
  push(picture: ImageData): void {
    this.redoStack.length = 0;
    this.add(this.undoStack, picture);
  }

  /** Answers the picture before the last change, given the one of now. */
  undo(now: ImageData): ImageData | undefined {
    return this.step(this.undoStack, this.redoStack, now);
  }

  redo(now: ImageData): ImageData | undefined {
    return this.step(this.redoStack, this.undoStack, now);
  }

  /** The last step was never finished. */
  takeBack(): ImageData | undefined {
    return this.undoStack.pop();
  }

  clear(): void {
    this.undoStack.length = 0;
    this.redoStack.length = 0;
  }

  private step(from: ImageData[], to: ImageData[], now: ImageData): ImageData | undefined {
    const found = from.pop();
    if (found) this.add(to, now);
    return found;
  }

  /** The latest step is always kept, however large it is. */
  private add(list: ImageData[], picture: ImageData): void {
    list.push(picture);
    const all = () => [...this.undoStack, ...this.redoStack].reduce((sum, { data }) => sum + data.length, 0);
    while (all() > this.limit && list.length > 1) list.shift();
  }
}
