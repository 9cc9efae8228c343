const held = new Map<string, Blob>();

/**
 * Keeps a file's `Blob` under its "blob:" address. Fetching the address would copy the whole file each time,
 * while the `Blob` and its slices stay on disk.
 */
export function holdBlob(blob: Blob, address = URL.createObjectURL(blob)): string {
  held.set(address, blob);
  return address;
}

export const heldBlob = (address: string): Blob | undefined => held.get(address);
