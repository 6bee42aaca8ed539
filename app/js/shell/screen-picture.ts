/*
 * Takes a picture of the screen and returns it as a canvas. The native bridge is tried first;
 * without bytes from it, the page body is cloned, its live state is written into the clone, and
 * the clone is drawn through an SVG image. Such an image cannot fetch anything, so the style
 * sheets' addresses and the image sources are turned into data addresses beforehand. An error that
 * escapes on either path ends as a warning and undefined.
 */
import { createSurface } from '../lib/canvas.ts';
import { dataAddress } from '../lib/data-address.ts';
import { loadPicture } from '../lib/load-picture.ts';
import type {} from './neighbours/native.ts';

/** The whole screen as it shows now, in its pixels; nothing when it cannot be had. */
export async function takeScreenPicture(): Promise<HTMLCanvasElement | undefined> {
  try {
    const bytes = await window.orvaneNative?.capture?.();
    return toCanvas(bytes ? await createImageBitmap(new Blob([bytes], { type: 'image/png' })) : await drawPage());
  } catch (error) {
    console.warn('No picture of the screen could be taken', error);
    return undefined;
  }
}

function toCanvas(picture: ImageBitmap | HTMLImageElement): HTMLCanvasElement {
  const { canvas, context } = createSurface(picture.width, picture.height);
  context.drawImage(picture, 0, 0);
  return canvas;
}

const asAddress = async (address: string): Promise<string> => dataAddress(await (await fetch(address)).blob());

/** A picture may not load anything: its fonts and pictures have to lie in it. */
async function styleOfPage(): Promise<string> {
  const rules = [...document.styleSheets].flatMap((sheet) => {
    try {
      return [...sheet.cssRules].map(({ cssText }) => ({ cssText, base: sheet.href ?? location.href }));
    } catch {
      return []; // A sheet from elsewhere keeps its rules to itself.
    }
  });
  const texts = rules.map(async ({ cssText, base }) => {
    let text = cssText;
    // Addresses that are already data, or that point into the document with #, are left alone. The
    // matches come from cssText, so changes to text do not disturb the loop.
    for (const [whole, address = ''] of cssText.matchAll(/url\("((?!data:|#)[^"]+)"\)/g)) {
      const data = await asAddress(new URL(address, base).href).catch(() => '');
      // A function as replacement keeps a $ in the data literal. An address used twice is matched
      // twice, and each pass replaces the first one still left.
      text = text.replace(whole, () => `url("${data}")`);
    }
    return text;
  });
  return (await Promise.all(texts)).join('\n');
}

/** What the user and the programs have put into an element is not in its markup. */
async function fillCopy(from: Element, to: Element): Promise<void> {
  if (from instanceof HTMLInputElement) {
    // Only attributes are serialized, so the live properties have to be written as attributes.
    to.setAttribute('value', from.value);
    to.toggleAttribute('checked', from.checked);
  } else if (from instanceof HTMLTextAreaElement) to.textContent = from.value;
  else if (from instanceof HTMLImageElement) to.setAttribute('src', await asAddress(from.currentSrc).catch(() => ''));
  else if (from instanceof HTMLCanvasElement) {
    // A cloned canvas is blank, so an image with the same attributes takes its place and the same
    // style rules still fit.
    const picture = document.createElement('img');
    for (const { name, value } of from.attributes) picture.setAttribute(name, value);
    picture.src = from.toDataURL();
    to.replaceWith(picture);
  }
}

async function drawPage(): Promise<HTMLImageElement> {
  const { clientWidth: width, clientHeight: height } = document.documentElement;
  const copy = document.body.cloneNode(true) as HTMLElement;
  // Listed before anything is filled or removed: originals and copies are paired by index alone.
  const copies = [...copy.querySelectorAll('*')];
  await Promise.all(
    [...document.body.querySelectorAll('*')].map((element, index) => fillCopy(element, copies[index]!)),
  );
  // Only after the filling, since removing elements earlier would shift the pairs.
  for (const element of copy.querySelectorAll('script, iframe, video, audio')) element.remove();
  const page = document.createElement('div');
  page.style.cssText = `width:${width}px;height:${height}px`;
  const style = document.createElement('style');
  // Inside the drawing the root is the svg element, so rules for :root are moved to the wrapper,
  // which also carries the classes of the html element.
  style.textContent = (await styleOfPage()).replaceAll(':root', '.page-picture');
  page.className = `page-picture ${document.documentElement.className}`;
  page.append(style, copy);
  // The SVG must be well-formed XML, which innerHTML would not guarantee.
  const markup = new XMLSerializer().serializeToString(page);
  const drawing =
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">` +
    `<foreignObject width="100%" height="100%">${markup}</foreignObject></svg>`;
  return loadPicture(`data:image/svg+xml;charset=utf-8,${encodeURIComponent(drawing)}`);
}
