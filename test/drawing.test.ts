import { afterAll, beforeAll, expect, test } from 'vitest';
import { Machine } from './machine.ts';

const machine = new Machine();
beforeAll(() => machine.start());
afterAll(() => machine.stop());

test('a drawing made by mouse is saved as a file and as the wallpaper, and both are there after a restart', async () => {
  const page = await machine.open(await machine.visitor());
  await page.evaluate(() => (window as unknown as { appPaint: { open(): unknown } }).appPaint.open());
  const paper = page.locator('.paint-paper');
  await paper.waitFor();
  const { x, y } = (await paper.boundingBox())!;
  const drag = async (...points: [number, number][]) => {
    for (const [index, [right, down]] of points.entries()) {
      await page.mouse.move(x + right + 0.5, y + down + 0.5, { steps: 3 });
      if (index === 0) await page.mouse.down();
    }
    await page.mouse.up();
  };
  await page.locator('.paint-swatch[data-index="16"]').click(); // Red.
  await page.locator('.paint-toolbox [data-tool="ellipse"]').click();
  await drag([100, 100], [200, 200]);
  await page.locator('.paint-toolbox [data-tool="fill"]').click();
  await page.mouse.click(x + 150, y + 150);
  await page.locator('.paint-toolbox [data-tool="line"]').click();
  await page.keyboard.down('Shift');
  await drag([0, 0], [10, 7]);
  await page.keyboard.up('Shift');

  await page.keyboard.press('Control+s');
  await page.locator('.is-dialog input').first().fill('солнце.bmp');
  await page.keyboard.press('Enter');
  await page.locator('.win-titlebar-title', { hasText: 'солнце - Paint' }).waitFor();
  await page.locator('.menu-bar-entry', { hasText: 'Файл' }).click();
  await page.getByText('В центр рабочего стола').click();

  await page.reload();
  await page.waitForSelector('body.programs-ready');
  const kept = await page.evaluate(async () => {
    const shell = window as unknown as { vfs: { readFile(path: string[], name: string): string } };
    const file = shell.vfs.readFile(['My Computer', 'C:', 'My Documents'], 'солнце.bmp');
    const { backgroundImage, backgroundPosition } = document.getElementById('desktop')!.style;
    const picture = new Image();
    picture.src = backgroundImage.slice(5, -2);
    await picture.decode();
    const canvas = document.createElement('canvas');
    Object.assign(canvas, { width: picture.width, height: picture.height });
    const pen = canvas.getContext('2d')!;
    pen.drawImage(picture, 0, 0);
    const colourAt = (across: number, down: number) => [...pen.getImageData(across, down, 1, 1).data].join();
    return {
      isSame: file === picture.src,
      backgroundPosition,
      inside: colourAt(150, 150),
      endOfLine: colourAt(10, 10),
      beyond: colourAt(11, 11),
    };
  });
  const [red, white] = ['255,0,0,255', '255,255,255,255'];
  expect(kept).toEqual({
    isSame: true,
    backgroundPosition: 'center center',
    inside: red,
    endOfLine: red,
    beyond: white,
  });
  expect(machine.troubles).toEqual([]);
});
