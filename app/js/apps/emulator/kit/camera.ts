export const screenWidth = 256;

/** Where the picture of a course begins: it goes on with whoever leads, never back, and never past the end. */
export const scrollOn = (scrollX: number, wanted: number, courseWidth: number): number =>
  Math.max(0, Math.min(courseWidth - screenWidth, Math.max(scrollX, wanted)));
