import './splitter.css';
import { make } from './make.ts';

/** The strip between two panes, which makes the left one wider or narrower. */
export function createSplitter(widthNow: () => number, resize: (width: number) => void): HTMLElement {
  const splitter = make('div', 'splitter');
  splitter.addEventListener('pointerdown', (press) => {
    const start = widthNow() - press.clientX;
    splitter.setPointerCapture(press.pointerId);
    splitter.onpointermove = (move) => resize(start + move.clientX);
    splitter.onlostpointercapture = () => {
      splitter.onpointermove = null;
    };
  });
  return splitter;
}
