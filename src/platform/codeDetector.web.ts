let preparing: Promise<void> | undefined;

async function prepare(): Promise<void> {
  if ('BarcodeDetector' in globalThis) return;
  const [{ prepareZXingModule }, reader] = await Promise.all([
    import('barcode-detector'),
    import('zxing-wasm/reader/zxing_reader.wasm'),
  ]);
  const { Asset } = await import('expo-asset');
  const { uri } = Asset.fromModule(reader.default as unknown as number);
  prepareZXingModule({ overrides: { locateFile: () => uri } });
}

/** Adds the code reader that some browsers lack. Its file comes with the app, not from another server. */
export function prepareCodeDetector(): Promise<void> {
  preparing ??= prepare().catch((error) => {
    // Forget the failed attempt, so that the next caller tries again.
    preparing = undefined;
    throw error;
  });
  return preparing;
}
