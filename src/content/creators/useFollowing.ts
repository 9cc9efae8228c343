import { useRef, useState } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showAlert } from '../../core/notices';
import { noticeIfSlow } from '../../ui/dialogs/noticeIfSlow';
import { useLater } from '../../ui/useLater';
import { useStableCallback } from '../../ui/useStableCallback';
import { followAndUnfollowCreator } from './requests';

const REST = 1000;

/** Follows or unfollows one creator at a time. After each reply, presses are ignored for another moment. */
export function useFollowing(onChanged: (userId: number, wasFollowing: boolean) => void) {
  const [isFollowInProgress, setInProgress] = useState(false);
  const isBusy = useRef(false);
  const later = useLater();

  const follow = useStableCallback(async (userId: number, isFollowing: boolean) => {
    if (isBusy.current) return;
    isBusy.current = true;
    setInProgress(true);
    try {
      await noticeIfSlow(followAndUnfollowCreator(userId, isFollowing));
      onChanged(userId, isFollowing);
    } catch {
      const { alert, okayText } = CurrentLanguage.Language.common;
      showAlert({ message: alert.somethingWentWrong, buttons: [{ text: okayText }] });
    }
    later(() => {
      isBusy.current = false;
      setInProgress(false);
    }, REST);
  });
  return { isFollowInProgress, follow };
}
