import { PercentageRing } from '../PercentageRing';

interface CardColumnProgressViewProps {
  /** In per cent, rounded. */
  value: number;
  label: string;
}

export const CardColumnProgressView = ({ value, label }: CardColumnProgressViewProps) => (
  <PercentageRing isLabelBeside size={50} value={value} label={label} />
);
