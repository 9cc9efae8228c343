import { monotonicTime } from '../../core/dates/measuredTime';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import type { ScannedCode } from '../../platform/camera';

const REPEAT_PAUSE = 1500;

/** The codes that the camera looks for: the scanner's names, and the names that `onBarcodeRead` reports. */
const kinds: Record<string, string> = {
  qr: 'QR_CODE',
  ean13: 'EAN_13',
  ean8: 'EAN_8',
  code128: 'CODE_128',
  code39: 'CODE_39',
  upc_a: 'UPC_A',
  upc_e: 'UPC_E',
  aztec: 'AZTEC',
  datamatrix: 'DATA_MATRIX',
};
export const codeTypes = Object.keys(kinds);

/** iOS sets `data`, Android `barcodes`. */
export interface CodeResult {
  data?: string;
  barcodes?: { data: string; type: string }[];
}

/**
 * The camera reports a visible code many times a second. The returned function passes the same code on only
 * every `REPEAT_PAUSE` milliseconds.
 */
export function createCodeReader(handOn: (result: CodeResult) => void) {
  const handedOnAt = new Map<string, number>();
  return ({ data, type }: ScannedCode) => {
    const now = monotonicTime();
    if (!data || now - (handedOnAt.get(data) ?? -REPEAT_PAUSE) < REPEAT_PAUSE) return;
    handedOnAt.set(data, now);
    handOn(
      PlatformHelper.isiOS()
        ? { data }
        : { barcodes: [{ data, type: kinds[type] ?? (type ? type.toUpperCase() : kinds.qr) }] },
    );
  };
}
