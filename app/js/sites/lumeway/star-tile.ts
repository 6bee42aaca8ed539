let tile: string | undefined;

/** The night behind the pages, 96 pixels of it. What could not be painted once is not tried again. */
export function starTile(): string {
  if (tile !== undefined) return tile;
  tile = '';
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = 96;
  const pen = canvas.getContext('2d');
  if (!pen) return tile;
  pen.fillStyle = '#0b0f26';
  pen.fillRect(0, 0, 96, 96);
  for (let i = 0; i < 26; i++) {
    pen.fillStyle = i % 7 === 0 ? '#f3dc96' : ['#4a5088', '#6a70a8', '#9aa0d0'][i % 3]!;
    pen.fillRect((37 * i + 11) % 96, (61 * i + 7) % 96, 1, 1);
  }
  tile = canvas.toDataURL('image/png');
  return tile;
}
