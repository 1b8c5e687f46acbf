import dayjs from "dayjs";
import { translate } from "..";

/** "5 min ago" for today's moments, the date for older ones. */
export function getRangeTime(time: dayjs.ConfigType) {
  const then = dayjs(time);
  const minutes = dayjs().diff(then, "minute");
  const hours = dayjs().diff(then, "hour");
  if (hours >= 24) return then.format("DD/MM/YYYY");
  if (hours > 1) return translate("%s giờ trước", { s1: hours });
  if (minutes < 1) return translate("Vừa xong");
  return translate("%s phút trước", { s1: minutes });
}
