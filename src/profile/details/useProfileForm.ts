import { useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import { readRecord } from '../../core/lib/readValues';
import type { Navigation } from '../../core/Navigation';
import { showSnackbar } from '../../core/notices';
import type { AjaxFailure } from '../../core/requests/AjaxCaller';
import { showFailure } from '../../core/showFailure';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../../core/theme/constants';
import { changeOwnUser } from '../../models/user/changeOwnUser';
import { useDraft, useKeepAtEnd } from '../../ui/useDraft';
import { useLatest } from '../../ui/useLatest';
import { useLeaveConfirmation } from '../../ui/useLeaveConfirmation';
import { type InputConfig, InputType } from './InputType';
import { MyProfileMode } from './MyProfileMode';
import { getOwnProfile, rememberSavedProfile } from './ownProfile';
import { findMissingRow, getModifiedProfileDataForInput, type ProfileRecord } from './profileForm';
import { pictureToSend, profileBody, saveProfile } from './requests';

interface ProfileFormOptions {
  profile: ProfileRecord;
  navigation: Navigation;
  /** Called if a mandatory row is empty. */
  onMissing: (index: number, row: InputConfig) => void;
  /** Called once the server has taken the changes. */
  onSaved: () => void;
}

const PICTURE = 'userImage';

/** Restores unsent entries from an earlier visit, except where the profile has changed since. */
function enterKept(rows: InputConfig[], text: string): InputConfig[] {
  const kept = readRecord(text);
  return rows.map((row) => {
    const { before, ...entered } = readRecord(kept[row.id]);
    return before === row.value ? { ...row, ...entered } : row;
  });
}

function enterKeptPicture(saved: ProfileRecord['userImage'], text: string) {
  const { before, value } = readRecord(readRecord(text)[PICTURE]);
  return value !== undefined && before === saved ? value : saved;
}

/** The state of the profile form. The header's button starts editing, then saves. */
export function useProfileForm({ profile, navigation, onMissing, onSaved }: ProfileFormOptions) {
  const [saved, setSaved] = useState(() => ({
    rows: getModifiedProfileDataForInput(profile),
    picture: profile.userImage,
  }));
  const draft = useDraft('profile');
  const [rows, setRows] = useState(() => enterKept(saved.rows, draft.text));
  const [picture, setPicture] = useState(() => enterKeptPicture(saved.picture, draft.text));
  const [missing, setMissing] = useState(-1);
  const isSaving = useRef(false);
  const [isLocked, setLocked] = useState(false);
  const isChanged = (row: InputConfig, index: number) =>
    row.value !== saved.rows[index].value || row.selectedValue !== saved.rows[index].selectedValue;
  const [isEditing, setEditing] = useState(() => picture !== saved.picture || rows.some(isChanged));
  const forget = useKeepAtEnd(draft.write, () => {
    const entered: [string | number, object][] = rows.flatMap((row, index) => {
      const { id, type, value, selectedValue } = row;
      if (type === InputType.PASSWORD || !isChanged(row, index)) return [];
      return [[id, { before: saved.rows[index].value, value, selectedValue }]];
    });
    if (picture !== saved.picture) entered.push([PICTURE, { before: saved.picture, value: picture }]);
    return entered.length > 0 ? Object.fromEntries(entered) : null;
  });
  useLeaveConfirmation(isEditing && (picture !== saved.picture || rows.some(isChanged)), undefined, forget);

  /** Adds the learner's entries to the newest profile, which another device may have changed since. */
  const enterInto = (newest: ProfileRecord) => {
    const entered = new Map(rows.filter(isChanged).map((row) => [row.id, row]));
    return getModifiedProfileDataForInput(newest).map((row) => {
      const { value, selectedValue } = entered.get(row.id) ?? row;
      return { ...row, value, selectedValue };
    });
  };

  const save = async () => {
    if (isSaving.current) return;
    const index = findMissingRow(rows);
    setMissing(index);
    if (index >= 0) {
      onMissing(index, rows[index]);
      return;
    }
    const { common, profile: texts } = CurrentLanguage.Language;
    let userImage: string | null;
    try {
      userImage = pictureToSend(picture);
    } catch {
      showFailure(texts.alert.cannotConvertImage);
      return;
    }
    isSaving.current = true;
    setLocked(true);
    Keyboard.dismiss();
    navigation.setParams({ isUpdating: true });
    const news = { duration: SNACKBAR_DURATION };
    const { NEUTRALCOLOR, SUCCESS } = CurrentTheme.Theme;
    showSnackbar({ ...news, text: common.alert.updatingMessage, backgroundColor: NEUTRALCOLOR });
    try {
      const user = AppHelper.getAppUser();
      const newest = await getOwnProfile();
      const isOldPicture = picture === saved.picture;
      const now = { rows: enterInto(newest), picture: isOldPicture ? newest.userImage : picture };
      const body = profileBody(newest, now.rows, isOldPicture ? pictureToSend(newest.userImage) : userImage);
      await saveProfile(body);
      rememberSavedProfile(newest, body, now.picture);
      const { firstName, lastName, email, mobileNumber } = body;
      changeOwnUser(user, { firstName, lastName, email, mobileNumber });
      showSnackbar({ ...news, text: common.alert.updatedMessage, backgroundColor: SUCCESS });
      setEditing(false);
      setRows(now.rows);
      setPicture(now.picture);
      setSaved(now);
      onSaved();
    } catch (failure) {
      const refusal = parseJson((failure as AjaxFailure | undefined)?.responseText);
      showFailure(refusal?.message || texts.alert.failedUpdatingProfile);
    }
    isSaving.current = false;
    setLocked(false);
    navigation.setParams({ isUpdating: false });
  };

  const latestPress = useLatest(isEditing ? () => void save() : () => setEditing(true));
  useEffect(() => {
    navigation.setParams({
      mode: isEditing ? MyProfileMode.UPDATE : MyProfileMode.EDIT,
      onPress: () => latestPress.current(),
    });
  }, [isEditing, navigation]);

  const changeInputValue = (value: string | number, id: string | number, isList = false) => {
    setMissing(-1);
    setRows((now) =>
      now.map((row) => (row.id === id ? { ...row, [isList ? 'selectedValue' : 'value']: value } : row)),
    );
  };

  return {
    rows,
    picture,
    setPicture,
    /** False while the form is being saved: later entries would be lost. */
    isEditing: isEditing && !isLocked,
    missing,
    changeInputValue,
  };
}
