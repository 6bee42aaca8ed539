export function openDisplayProperties(_tab?: string): void {}
