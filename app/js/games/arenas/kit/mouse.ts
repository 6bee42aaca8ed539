export interface Point {
  x: number;
  y: number;
}

/** Where the mouse is, in pixels of the picture, and whether it drags the small map. */
export class Mouse {
  private place: Point;
  private isInside = false;
  private dragsMap = false;

  constructor(place: Point) {
    this.place = place;
  }

  get x(): number {
    return this.place.x;
  }
  get y(): number {
    return this.place.y;
  }
  /** Whether a real mouse is over the picture: keys move the place, too. */
  get isHere(): boolean {
    return this.isInside;
  }
  get isOnMap(): boolean {
    return this.dragsMap;
  }

  moveTo({ x, y }: Point, isHere = this.isInside): void {
    this.place = { x, y };
    this.isInside = isHere;
  }
  leave(): void {
    this.isInside = false;
  }
  dragMap(): void {
    this.dragsMap = true;
  }
  letGo(): void {
    this.dragsMap = false;
  }
}
