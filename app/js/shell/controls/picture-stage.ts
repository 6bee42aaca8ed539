import './picture-stage.css';
import type { Lifetime } from '../../lib/lifetime.ts';
import { make } from './make.ts';

const edge = 8;

/** A picture on a grey table: enlarged, turned, and moved by hand where it is larger than the table. */
export class PictureStage {
  readonly picture = make('img');
  readonly element: HTMLElement;
  private readonly sheet = make('div', 'picture-sheet', this.picture);
  /** The picture's own size. */
  private size = { width: 0, height: 0 };
  private zoom = 1;
  private rotation = 0;

  constructor(className: string, life: Lifetime) {
    this.element = make('div', `picture-stage ${className}`, this.sheet);
    this.element.tabIndex = 0;
    this.picture.alt = '';
    this.picture.draggable = false;
    this.element.addEventListener('pointerdown', (event) => this.drag(event, life));
    const sizes = new ResizeObserver(() => this.layOut());
    sizes.observe(this.element);
    life.onEnd(() => sizes.disconnect());
  }

  /** Another picture is there, and this is its size. */
  measure(width: number, height: number): void {
    this.size = { width, height };
    this.layOut();
  }

  /** At zoom 1 a picture has its own size, or that of the table when it is larger. */
  show(zoom: number, rotation: number): void {
    this.zoom = zoom;
    this.rotation = rotation;
    this.layOut();
  }

  private layOut(): void {
    const { element, picture, sheet, rotation } = this;
    const { width, height } = this.size;
    if (!width || !height) return;
    const [shownWidth, shownHeight] = rotation % 180 === 0 ? [width, height] : [height, width];
    const room = element.getBoundingClientRect();
    const fit = Math.min(1, (room.width - edge) / shownWidth, (room.height - edge) / shownHeight);
    const scale = Math.max(0.01, fit) * this.zoom;
    // What was in the middle stays there.
    const middle = [
      (element.scrollLeft + element.clientWidth / 2) / element.scrollWidth,
      (element.scrollTop + element.clientHeight / 2) / element.scrollHeight,
    ] as const;
    sheet.style.width = `${Math.round(shownWidth * scale)}px`;
    sheet.style.height = `${Math.round(shownHeight * scale)}px`;
    picture.style.width = `${Math.round(width * scale)}px`;
    picture.style.height = `${Math.round(height * scale)}px`;
    picture.style.transform = `translate(-50%, -50%) rotate(${rotation}deg)`;
    picture.classList.toggle('is-enlarged', scale >= 2);
    element.scrollTo(
      middle[0] * element.scrollWidth - element.clientWidth / 2,
      middle[1] * element.scrollHeight - element.clientHeight / 2,
    );
  }

  private drag(press: PointerEvent, life: Lifetime): void {
    const { element } = this;
    if (press.button !== 0 || press.target === element) return;
    const [left, top] = [element.scrollLeft + press.clientX, element.scrollTop + press.clientY];
    const held = life.child();
    element.setPointerCapture(press.pointerId);
    const move = ({ clientX, clientY }: PointerEvent) => element.scrollTo(left - clientX, top - clientY);
    element.addEventListener('pointermove', move, { signal: held.signal });
    element.addEventListener('lostpointercapture', () => held.end(), { signal: held.signal });
  }
}
