import { DeviceHelper } from '../../core/device/DeviceHelper';
import { textScale } from '../textScale';

/** People who read large texts get fewer columns. */
export const gridColumns = () => Math.ceil((DeviceHelper.isTablet() ? 3 : 2) / textScale());
