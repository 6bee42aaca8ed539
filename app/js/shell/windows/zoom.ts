import { make } from '../../lib/make.ts';
import { effectOn } from '../display/apply.ts';

interface CaptionPlace {
  left: number;
  top: number;
  width: number;
}

const captionHeight = 18;

/** Where a caption lies on a taskbar button; nowhere while the taskbar is out of view. */
export function placeOnButton(button: HTMLElement | undefined): CaptionPlace | undefined {
  if (!button || !effectOn('fx-animate')) return undefined;
  const { left, top, width, height } = button.getBoundingClientRect();
  if (width === 0 || top >= window.innerHeight) return undefined;
  return { left, width, top: top + (height - captionHeight) / 2 };
}

export function placeOfTitle(frame: HTMLElement): CaptionPlace {
  return frame.querySelector('.win-titlebar')!.getBoundingClientRect();
}

/** Lets a caption fly from one place to the other; the window itself has changed already. */
export function zoomCaption(title: string, from: CaptionPlace | undefined, to: CaptionPlace | undefined): void {
  if (!from || !to) return;
  const caption = make('div', 'win-zoom-caption', title);
  const at = ({ left, top, width }: CaptionPlace) => ({ left: `${left}px`, top: `${top}px`, width: `${width}px` });
  Object.assign(caption.style, at(from));
  document.body.append(caption);
  if (!caption.animate) {
    caption.remove();
    return;
  }
  const flight = caption.animate([at(from), at(to)], { duration: 220, easing: 'ease-in-out', fill: 'forwards' });
  flight.onfinish = flight.oncancel = () => caption.remove();
}
