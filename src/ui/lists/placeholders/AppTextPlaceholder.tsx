import { Bar } from './Bar';

export const AppTextPlaceholder = () => <Bar width={180} height={14} />;
