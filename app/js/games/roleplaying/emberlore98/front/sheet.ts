/** One page over the picture, of which there is one of a kind: the next takes its place. */
export class Sheet {
  private readonly layer: HTMLElement;
  private element: HTMLElement | undefined;

  constructor(layer: HTMLElement) {
    this.layer = layer;
  }

  get isShown(): boolean {
    return this.element !== undefined;
  }
  show(element: HTMLElement): void {
    this.hide();
    this.element = element;
    this.layer.append(element);
  }
  hide(): void {
    this.element?.remove();
    this.element = undefined;
  }
  /** It is no longer the page of now, and may fade by itself. */
  release(): HTMLElement | undefined {
    const { element } = this;
    this.element = undefined;
    return element;
  }
  find(selector: string): HTMLElement | null {
    return this.element?.querySelector<HTMLElement>(selector) ?? null;
  }
  all(selector: string): HTMLElement[] {
    return [...(this.element?.querySelectorAll<HTMLElement>(selector) ?? [])];
  }
}
