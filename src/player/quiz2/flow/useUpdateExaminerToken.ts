import { useEffect } from 'react';
import { updateExaminerToken } from '../requests';

const INTERVAL = 30_000;

/** The quiz service wants its token renewed for as long as a quiz is open. */
export function useUpdateExaminerToken(quizId: string) {
  useEffect(() => {
    if (!quizId) return;
    const timer = setInterval(() => updateExaminerToken(quizId).catch(() => undefined), INTERVAL);
    return () => clearInterval(timer);
  }, [quizId]);
}
