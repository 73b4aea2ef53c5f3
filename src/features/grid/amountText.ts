export { amountText } from '@/ui/numbers/amountText';
