import { createContext, type ReactNode, use, useEffect, useMemo, useRef, useState } from 'react';
import { AppHelper } from '../../../core/AppHelper';
import { Utilities } from '../../../core/utilities/Utilities';
import { keyValueStorage } from '../../../platform/keyValueStorage';
import { AsyncStorageKeys } from '../quizTypes';
import { DarkTheme, LightTheme, ThemeType } from './quizColors';

interface QuizTheme {
  theme: string;
  setTheme: (theme: string) => void;
}

export const QuizThemeContext = createContext<QuizTheme>({
  theme: ThemeType.Light,
  setTheme: Utilities.emptyFn,
});

const store = (key: string, theme: string) => keyValueStorage.setItem(key, theme).catch(() => undefined);

/** The quiz's own light or dark look, which each learner's device remembers. */
export function ThemeProvider({ children }: { children: ReactNode }) {
  const [theme, setTheme] = useState<string>(ThemeType.Light);
  const key = `${AsyncStorageKeys.QUIZ_THEME}-${AppHelper.getAppUser().userId}`;
  const isChosen = useRef(false);

  useEffect(() => {
    let isCurrent = true;
    keyValueStorage.getItem(key).then(
      (stored) => {
        if (!isCurrent || isChosen.current) return;
        if (stored) setTheme(stored);
        else void store(key, ThemeType.Light);
      },
      () => undefined,
    );
    return () => {
      isCurrent = false;
    };
  }, [key]);

  const value = useMemo(
    () => ({
      theme,
      setTheme(next: string) {
        if (next === theme) return;
        isChosen.current = true;
        setTheme(next);
        void store(key, next);
      },
    }),
    [theme, key],
  );
  return <QuizThemeContext value={value}>{children}</QuizThemeContext>;
}

/** Outside a provider the colours are the light ones. */
export function useTheme() {
  const { theme, setTheme } = use(QuizThemeContext);
  const isDark = theme === ThemeType.Dark;
  return { theme, setTheme, isDark, colors: isDark ? DarkTheme : LightTheme };
}
