const held = new Map<string, Blob>();

/**
 * Keeps a browser's file at hand by its address. Read through the address it would be copied whole each time; the
 * file itself stays on the disk, and so do its parts.
 */
export function holdBlob(blob: Blob, address = URL.createObjectURL(blob)): string {
  held.set(address, blob);
  return address;
}

export const heldBlob = (address: string): Blob | undefined => held.get(address);
