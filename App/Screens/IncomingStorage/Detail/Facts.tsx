export { Facts } from '@/Components/Display/Facts';
