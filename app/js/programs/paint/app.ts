// Paint: brushes, filling with a bucket, shapes, text, selections, palette, pictures in files, wallpaper.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { icon } from './icon.ts';
import { AppPaint } from './paint.ts';

export function register(): void {
  const appPaint = new AppPaint();
  window.appPaint = appPaint;
  addIcons({ paint: icon });
  registerProgram({
    id: 'paint',
    title: 'paint.title',
    icon: 'paint',
    menu: 'accessories',
    file: 'PAINT.EXE',
    commands: ['paint'],
    open: () => appPaint.open(),
    openFile: ({ path, key, node }) => appPaint.open(key, node.content, path),
  });
}
