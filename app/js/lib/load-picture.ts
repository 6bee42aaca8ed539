/** A file of a few kilobytes can unfold into more than all memory: the largest photographs have about so many dots. */
const mostDots = 60_000_000;

/**
 * The picture at an address, ready to be drawn and read back. One from another server is only loaded if that server
 * permits it: a surface with a forbidden picture on it could never be read or saved again.
 */
export async function loadPicture(address: string): Promise<HTMLImageElement> {
  const picture = new Image();
  picture.crossOrigin = 'anonymous';
  picture.src = address;
  await new Promise((told) => {
    picture.onload = picture.onerror = told; // Now its size is known, and nothing unfolded yet.
  });
  if (picture.naturalWidth * picture.naturalHeight > mostDots) throw new Error('The picture is too large');
  await picture.decode();
  if (picture.naturalWidth === 0 || picture.naturalHeight === 0) throw new Error('The picture has no size');
  return picture;
}
