export interface ShownNotification {
  id: string;
  title: string;
  body: string;
}
