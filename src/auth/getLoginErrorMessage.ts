import { AppHelper } from '../core/AppHelper';
import { AppSwitchDataHelper } from '../core/editions/AppSwitchDataHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { deviceId } from '../platform/deviceId';
import { SERVICE_AWAY } from './types';

type Alerts = typeof CurrentLanguage.Language.loginView.alert;

const keys: Record<number, keyof Alerts> = {
  2: 'loginErrorCode2',
  3: 'loginErrorCode3',
  4: 'loginErrorCode4',
  5: 'loginErrorCode5',
  6: 'loginErrorCode6',
  7: 'loginErrorCode7',
  8: 'loginErrorCode8',
  9: 'loginErrorCode9',
  10: 'loginErrorCode10',
  11: 'loginErrorCode11',
  12: 'loginErrorCode12',
  13: 'loginErrorCode13',
  401: 'loginErrorCode14',
};

function keyOf(failureCode: unknown): keyof Alerts {
  if (failureCode === 1) {
    return AppHelper.isSkaipaithCsr() ? 'loginErrorCode1ForSkaipaithcsr' : 'loginErrorCode1';
  }
  if (failureCode === 21) {
    if (AppHelper.isGaskelABLearning()) return 'loginErrorCode16ForGaskel';
    return AppHelper.isHafirtProd() ? 'loginErrorCode16ForHafirt' : 'loginErrorCode16';
  }
  return (typeof failureCode === 'number' && keys[failureCode]) || 'loginErrorCode15';
}

/** Why a sign-in failed, as the person reads it. */
export function getLoginErrorMessage({
  failureCode = -1,
  failureMessage = '',
}: {
  failureCode?: number | string | null;
  failureMessage?: string;
}): string {
  if (failureMessage !== '') return failureMessage;
  const { alert } = CurrentLanguage.Language.loginView;
  if (failureCode === 'learneronly') return alert.loginRestricted;
  if (failureCode === SERVICE_AWAY) return CurrentLanguage.Language.login.serviceUnavailable;
  return CurrentLanguage.getTemplateString(alert[keyOf(failureCode)], {
    appName: AppSwitchDataHelper.getWhiteLabelAppConfig().APP_NAME,
    deviceUniqueId: deviceId.known,
  });
}
