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

/** The reader of browsers without one of their own comes with the app instead of from a foreign server. */
export function prepareCodeDetector(): Promise<void> {
  preparing ??= prepare().catch((error) => {
    // The next caller tries again.
    preparing = undefined;
    throw error;
  });
  return preparing;
}
